import type { State } from './StateUtils';

/** The ways in which a host page brings a saved state along. */
export interface StateLoad {
  loadState(): Promise<State>;
}

/** The state stands in the page. */
export class StateHTMLLoad implements StateLoad {
  async loadState(): Promise<State> {
    return JSON.parse(decodeURIComponent(stateElement('StateHTMLLoad').innerHTML)) as State;
  }
}

/** The page names a state that its host keeps. */
export class StateAJAXLoad implements StateLoad {
  async loadState(): Promise<State> {
    const response = await fetch(`/korvo-state/${encodeURIComponent(stateElement('StateAJAXLoad').textContent)}`);
    if (!response.ok) throw new Error('StateAJAXLoad::loadState() - could not load state from API.');
    return (await response.json()) as State;
  }
}

function stateElement(asker: string): HTMLElement {
  const element = document.getElementById('state');
  if (!element) throw new Error(`${asker}::loadState() - no element with id "state" found.`);
  return element;
}

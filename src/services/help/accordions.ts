/** Questions in the editors' texts are accordions of their own scripts. */
const ACCORDIONS = 'div.e-accordion.e-widget';
const ANSWERS = '[data-classname="accordion-onstate"]';

/** Scrolls to the question and opens its answer. False when it isn't in the content. */
export function openQuestion(content: Element, questionId: number): boolean {
  const accordion = [...content.querySelectorAll<HTMLElement>(ACCORDIONS)].find((candidate) =>
    candidate.querySelector(`[data-question-id="${questionId}"]`),
  );
  accordion?.scrollIntoView({ behavior: 'smooth' });
  accordion?.click();
  return accordion !== undefined;
}

export function openFirstQuestion(content: Element): void {
  content.querySelector<HTMLElement>(ACCORDIONS)?.click();
}

/** Brings each answer that opens into view. Call what comes back to end that. */
export function watchAnswers(content: Element): () => void {
  const observer = new MutationObserver((changes) => {
    for (const { target } of changes) {
      const answer = target as HTMLElement;
      if (answer.style.display === 'flex') answer.scrollIntoView({ behavior: 'smooth', block: 'center' });
    }
  });
  for (const answer of content.querySelectorAll(ANSWERS)) observer.observe(answer, { attributeFilter: ['style'] });
  return () => observer.disconnect();
}

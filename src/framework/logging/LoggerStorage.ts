import { markRaw, toRaw } from 'vue';
import { Korvo } from '@/framework/identifiers';
import { injectOptional } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import type { HTMLInjector } from '@/framework/storage/HTMLInjector';
import type { LogEntry } from './records';

const MAX_LOGS = 1000;

/** Keeps the latest log entries for the developer toolbar, from the moment it is enabled. */
export class LoggerStorage {
  @injectOptional(Korvo.HTMLInjector) readonly gHTMLInjector!: HTMLInjector | null;

  @Serializable('LoggerStorage.state') readonly state = {
    logs: [] as LogEntry[],
    isLoggingEnabled: false,
    uniqHash: '00000000-0000-0000-0000-000000000000',
  };

  /** Names this run, so that its entries can be found among others. */
  get uniqHash(): string {
    // Read raw, for the same reason as the logs.
    return toRaw(this.state).uniqHash;
  }

  set uniqHash(hash: string) {
    this.state.uniqHash = hash;
    const meta = Object.assign(document.createElement('meta'), { name: 'korvoRayId', content: hash });
    this.gHTMLInjector?.remove('uniq-hash');
    this.gHTMLInjector?.inject({ id: 'uniq-hash', content: meta.outerHTML });
  }

  set isLoggingEnabled(isEnabled: boolean) {
    this.state.isLoggingEnabled = isEnabled;
  }

  addLog(entry: LogEntry): void {
    const { logs, isLoggingEnabled } = this.state;
    if (!isLoggingEnabled) return;
    // Read raw: a component that logs while it renders would otherwise render again for its own entry.
    if (toRaw(logs).length >= MAX_LOGS) logs.shift();
    logs.push(markRaw({ ...entry }));
  }

  clearAll(): void {
    this.state.logs = [];
  }
}

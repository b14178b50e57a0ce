import { markRaw, toRaw } from 'vue';
import { Serializable } from '@/framework/state/stateProperties';
import type { LogEntry } from './FrontLogger';

const MAX_LOGS = 1000;

/** Keeps the latest log entries for the developer toolbar, from the moment it is enabled. */
export class LoggerStorage {
  @Serializable('LoggerStorage.state') readonly state = { logs: [] as LogEntry[], isLoggingEnabled: false };

  addLog(entry: LogEntry): void {
    const { logs, isLoggingEnabled } = this.state;
    if (!isLoggingEnabled) return;
    // Read raw: a component that logs while it renders would otherwise render again for its own entry.
    if (toRaw(logs).length >= MAX_LOGS) logs.shift();
    logs.push(markRaw(entry));
  }

  clearAll(): void {
    this.state.logs = [];
  }
}

import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Logger } from './Logger';
import type { LoggerStorage } from './LoggerStorage';

/** Where every service and component logs. Its entries name the run that they are from. */
export class FrontLogger extends Logger {
  @inject(Korvo.LoggerStorage) readonly gLoggerStorage!: LoggerStorage;

  protected override additionalDataFor(type: string): Record<string, unknown> {
    return { uniqHash: type === 'access' ? undefined : this.gLoggerStorage.uniqHash, origin: 'front' };
  }
}

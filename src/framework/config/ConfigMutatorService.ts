import { OnInit } from '@/framework/events/OnInit';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { MutatorManager } from './MutatorManager';

/** The application's own manager of mutators, which logs what it does. */
export class ConfigMutatorService extends MutatorManager {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  @OnInit()
  onInit(): void {
    this.log(`Initialized with stage ${this.stage} and deploy type ${this.deployType}`);
  }

  protected override log(message: string): void {
    this.gLogger.debug('ConfigMutatorService', message);
  }
}

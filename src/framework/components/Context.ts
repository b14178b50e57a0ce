import { BaseComponent } from './BaseComponent';
import { renderSlot } from './ComponentBridge';
import { Factory } from './Factory';
import { Prop } from './metadata';

/** Tells the parts inside it where they are shown, through their `getContextData`. It draws nothing itself. */
export class Context extends BaseComponent {
  @Prop({ type: Object, required: true }) readonly contextData!: Record<string, unknown>;

  $render(): unknown {
    return renderSlot(this);
  }
}
export default Factory(Context);

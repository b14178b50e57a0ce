import { h, type FunctionalComponent, type Plugin } from 'vue';
import { PLACE } from './formatMessage';
import type { TranslationService } from './TranslationService';

type MessageProps = {
  /** The text's key. */
  path: string;
  tag?: string;
};

declare module 'vue' {
  interface ComponentCustomProperties {
    $t: TranslationService['translate'];
    $tc: TranslationService['translateChoice'];
    /** For `v-html`. */
    $tHtml: TranslationService['translateHtml'];
  }
  interface GlobalComponents {
    /** A text whose places are filled by the slots of their names. */
    i18n: FunctionalComponent<MessageProps>;
  }
}

export function templateTexts(service: TranslationService): Plugin {
  const Message: FunctionalComponent<MessageProps> = ({ path, tag = 'span' }, { slots }) => {
    // Every second piece is the name of a place.
    const pieces = service.translate(path).split(new RegExp(PLACE));
    return h(
      tag,
      pieces.map((piece, index) => (index % 2 ? slots[piece]?.() : piece)),
    );
  };
  Message.props = ['path', 'tag'];

  return (app) => {
    Object.assign(app.config.globalProperties, {
      $t: service.translate.bind(service),
      $tc: service.translateChoice.bind(service),
      $tHtml: service.translateHtml.bind(service),
    });
    app.component('i18n', Message);
  };
}

import { h, type FunctionalComponent, type Plugin } from 'vue';
import { escapeHtml, PLACE } from './formatMessage';
import type { I18nCompat } from './I18nCompat';
import { typeset } from './typeset';

type MessageProps = {
  /** The text's key. */
  path: string;
  tag?: string;
};

declare module 'vue' {
  interface ComponentCustomProperties {
    $t: I18nCompat['t'];
    $tc: I18nCompat['tc'];
    /** For `v-html`. */
    $tHtml: I18nCompat['tHtml'];
    /** For a name that goes where markup is shown, such as an overlay's title. */
    $escapeHtml: typeof escapeHtml;
  }
  interface GlobalComponents {
    /** A text whose places are filled by the slots of their names. */
    i18n: FunctionalComponent<MessageProps>;
  }
}

export function templateTexts(i18n: I18nCompat): Plugin {
  const Message: FunctionalComponent<MessageProps> = ({ path, tag = 'span' }, { slots }) => {
    // Every second piece is the name of a place.
    const pieces = i18n.t(path).split(new RegExp(PLACE));
    return h(
      tag,
      pieces.map((piece, index) => (index % 2 ? slots[piece]?.() : typeset(piece))),
    );
  };
  Message.props = ['path', 'tag'];

  return (app) => {
    Object.assign(app.config.globalProperties, {
      $t: i18n.t.bind(i18n),
      $tc: i18n.tc.bind(i18n),
      $tHtml: i18n.tHtml.bind(i18n),
      $escapeHtml: escapeHtml,
    });
    app.component('i18n', Message);
  };
}

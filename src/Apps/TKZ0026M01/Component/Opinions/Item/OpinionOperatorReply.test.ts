import { expect, it } from 'vitest';
import { h } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import OpinionOperatorReply from './OpinionOperatorReply.vue';

const LONG = 'a'.repeat(300);

it.each([
  ['300 letters whole', LONG, LONG, false],
  ['301 letters in short', `${LONG}b`, `${LONG}...`, true],
  ['paragraphs apart', `<p>Dzień dobry,<br>Olu.</p><p>${LONG}</p>`, `Dzień dobry,\nOlu.\n${LONG.slice(18)}...`, true],
])('shows %s', (_name, content, text, hasButton) => {
  const { find } = mountComponent(OpinionOperatorReply, {
    props: { reply: { id: 1, content }, opinion: { author: { nick: 'Ola' } } },
    install: (app) => app.component('UIButton', { render: () => h('button') }),
  });
  expect(find('.author + *').textContent).toBe(text);
  expect(Boolean(find('button'))).toBe(hasButton);
});

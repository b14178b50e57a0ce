import { expect, it } from 'vitest';
import { passFocus } from './passFocus';

it('goes on beside a button that has gone, though the sheet around it has moved the focus to its heading', async () => {
  document.body.innerHTML = '<h1 tabindex="-1"></h1><button></button><p></p>';
  const [heading, button, text] = document.querySelectorAll<HTMLElement>('body > *');
  button.focus();
  const passing = passFocus(text);
  button.remove();
  heading.focus();
  await passing;
  expect(document.activeElement).toBe(text);
});

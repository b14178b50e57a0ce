/*
 * Checks the shell command made from a recorded request: its quoting, its masking, and which token
 * it carries to which address.
 */
import { expect, it } from 'vitest';
import { curlCommand } from './curlCommand';

const platform = { platformUrl: 'https://api.shop.test/api', accessToken: 'now' };
const request = {
  url: 'https://api.shop.test/api/search/s%C5%82owo%20%26%20etui?a=1&b=it%27s',
  method: 'PUT',
  requestHeaders: [
    { name: 'authorization', value: 'Bearer before' },
    { name: 'x-korvo', value: "it's" },
  ],
  requestPayload: '{"note":"$HOME `ls`","password":"Haslo123","card_cipher":"Zx9"}',
};

// The recorded authorization gives way to the current token. Single quotes keep `$HOME` and the
// backticks literal, so only an apostrophe needs closing, escaping and reopening.
it('writes a request for a shell as it was sent, in the name of whoever is logged in now', () => {
  expect(curlCommand(request, platform)).toBe(
    [
      "curl 'https://api.shop.test/api/search/s%C5%82owo%20%26%20etui?a=1&b=it%27s'",
      '-X PUT',
      String.raw`-H 'x-korvo: it'\''s'`,
      "-H 'authorization: Bearer now'",
      `--data-raw '{"note":"$HOME \`ls\`","password":"***","card_cipher":"***"}'`,
    ].join(' '),
  );
});

it('names no secret of the address', () => {
  const url = 'https://api.shop.test/api/customers/reset/Ab12?sort=name&token=Cd34';
  expect(curlCommand({ ...request, url }, platform)).not.toMatch(/Ab12|Cd34/);
});

// This host begins with the platform's whole host name, so comparing host prefixes alone would let
// the token through.
it('keeps the token from other services', () => {
  const command = curlCommand({ ...request, url: 'https://api.shop.test.other/api/x' }, platform);
  expect(command).not.toMatch(/Bearer (now|before)/);
});

import type { Sandbox } from './index';
import { KNOWN_PASSWORD } from './seed/customers';

const CLIENT = { client_id: 'test', client_secret: 'test' };

interface Answer {
  status: number;
  data: any;
}

/**
 * For tests: a guest, or the customer of the address, with tokens of their own.
 * `const anna = await visit(sandbox, 'anna@example.test'); await anna('GET /api/customers/summaries')`
 */
export async function visit(sandbox: Pick<Sandbox, 'fetch'>, email?: string) {
  let token = '';
  const send = async (request: string, body?: object, headers: Record<string, string> = {}): Promise<Answer> => {
    const [, method, path] = /^(\S+) (.+)$/.exec(request)!;
    const response = await sandbox.fetch(path!, {
      method,
      headers: { ...(token && { Authorization: `Bearer ${token}` }), ...headers },
      body: body && JSON.stringify(body),
    });
    const text = await response.text();
    return { status: response.status, data: text && JSON.parse(text) };
  };

  const guest = await send('POST /api/customers/authentication', { ...CLIENT, grant_type: 'client_credentials' });
  let tokens: { access_token: string; refresh_token?: string } = guest.data;
  token = tokens.access_token;
  if (email) {
    const login = { ...CLIENT, grant_type: 'password', username: email, password: KNOWN_PASSWORD, old_token: token };
    tokens = (await send('POST /api/customers/login', login)).data;
    token = tokens.access_token;
  }
  return Object.assign(send, { tokens });
}

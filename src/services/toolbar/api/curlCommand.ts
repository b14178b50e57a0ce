import { maskText } from '@/framework/logging/maskSecrets';
import { maskBody, maskMember } from '../secrets';
import { type ApiMonitorEntry, TRUNCATED } from './records';

type Request = Pick<ApiMonitorEntry, 'url' | 'method' | 'requestHeaders' | 'requestPayload'>;

/** For a shell, nothing within it means anything. */
const quoted = (text: string) => `'${text.replaceAll("'", String.raw`'\''`)}'`;

/** The request as a command line. The platform hears who asks; all other secrets are left to whoever runs it. */
export function curlCommand(
  { url, method, requestHeaders, requestPayload }: Request,
  { platformUrl, accessToken }: { platformUrl: string; accessToken: string | null },
): string {
  const isPlatforms = url.startsWith(`${platformUrl}/`) && accessToken;
  const headers = requestHeaders
    .map(({ name, value }) => [name, String(maskMember(name, value))])
    .filter(([name]) => !isPlatforms || name.toLowerCase() !== 'authorization');
  if (isPlatforms && requestHeaders.length > 0) headers.push(['authorization', `Bearer ${accessToken}`]);
  const hasPayload = requestPayload && requestPayload !== TRUNCATED;
  return [
    `curl ${quoted(maskText(url, Infinity))}`,
    `-X ${method}`,
    ...headers.map(([name, value]) => `-H ${quoted(`${name}: ${value}`)}`),
    ...(hasPayload ? [`--data-raw ${quoted(maskBody(requestPayload))}`] : []),
  ].join(' ');
}

const query = new URLSearchParams(location.search);

/** The switches stand in the address, so that a picture's state can be opened again. */
export const settings = {
  demo: query.get('demo') ?? '',
  theme: query.get('theme') ?? 'light',
  text: query.get('text') ?? '100',
  input: query.get('input') ?? 'new',
  platform: (query.get('platform') ?? 'md') as 'md' | 'ios',
};

export type SettingName = keyof typeof settings;

export function addressWith(name: SettingName, value: string): string {
  return `?${new URLSearchParams({ ...settings, [name]: value })}`;
}

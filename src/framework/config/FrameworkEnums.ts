export const Stage = {
  PROD: 'prod',
  HOTFIX: 'hotfix',
  RC: 'rc',
  PRE: 'pre',
  LOCAL: 'loc',
  CUSTOM: 'custom',
  ENV: 'env',
} as const;
/** The platform's environment that a configuration is for. */
export type Stage = ValueOf<typeof Stage>;

export const DeployType = { OFFICIAL: 'official', REV_APP: 'revApp', LOCAL: 'local' } as const;
/** For whom a build was made: customers, a review, or its developer. */
export type DeployType = ValueOf<typeof DeployType>;

export const AuthMode = { STANDALONE: 'standalone', HYBRID: 'hybrid' } as const;
/** A hybrid application shares its session with the pages of the older shop around it. */
export type AuthMode = ValueOf<typeof AuthMode>;

export const NavigationMode = { CLASSIC: 'classic', SPA: 'spa' } as const;
export type NavigationMode = ValueOf<typeof NavigationMode>;

export const AppMode = { WEB: 'web', MOBILE: 'mobile', ALL: 'all' } as const;
export type AppMode = ValueOf<typeof AppMode>;

export const HarvesterEnv = {
  DEFAULT: '',
  PROD: 'production',
  HOTFIX: 'hotfix',
  RC: 'rc',
  PRE: 'pre',
  RCB: 'rcb',
} as const;
export type HarvesterEnv = ValueOf<typeof HarvesterEnv>;

export const Country = {
  CROATIA: 'croatia',
  CZ: 'czech-republic',
  HUNGARY: 'hungary',
  POLAND: 'poland',
  ROMANIA: 'romania',
  SERBIA: 'serbia',
  SLOVAKIA: 'slovakia',
  US: 'united-states',
  LITHUANIA: 'lithuania',
  BULGARIA: 'bulgaria',
  GERMANY: 'germany',
  UKRAINE: 'ukraine',
} as const;

export const CountryCode = {
  CROATIA: 'hr',
  CZ: 'cz',
  HUNGARY: 'hu',
  POLAND: 'pl',
  ROMANIA: 'ro',
  SERBIA: 'rs',
  SLOVAKIA: 'sk',
  US: 'us',
  LITHUANIA: 'lt',
  BULGARIA: 'bg',
  GERMANY: 'de',
  UKRAINE: 'ua',
} as const;

/** One of the values of a table that stands in for an enumeration. */
export type ValueOf<Table> = Table[keyof Table];

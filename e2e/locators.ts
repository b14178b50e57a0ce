import type { Page } from '@playwright/test';

/** The page, or an element of it. */
type Scope = Pick<Page, 'getByRole'>;
type Name = string | RegExp;

/** Whose name contains the text. */
export const button = (scope: Scope, name: Name) => scope.getByRole('button', { name });

export const exactButton = (scope: Scope, name: Name) => scope.getByRole('button', { name, exact: true });

/** Of several with that very name, the one on the page or drawer in front. It may end in what the order costs. */
export const frontButton = (scope: Scope, name: Name) =>
  button(scope, typeof name === 'string' ? withAmount(name) : name)
    .filter({ visible: true })
    .last();

function withAmount(name: string): RegExp {
  return new RegExp(`^${name.replace(/[.*+?()[\]|]/g, '\\$&')}( \\d[\\d ]*(,\\d\\d)? zł)?$`);
}

export const dialog = (page: Page, name: Name) => page.getByRole('dialog', { name });

export const lastDialog = (page: Page) => page.getByRole('dialog').last();

export const heading = (scope: Scope, name: Name) => scope.getByRole('heading', { name }).first();

/** A tab of the toolkit. What has the role of one lies inside, where no tap lands. */
export const tab = (page: Page, name: string) => page.locator('ion-segment-button', { hasText: name });

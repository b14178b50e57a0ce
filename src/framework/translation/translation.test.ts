import { createApp, defineComponent, h, resolveComponent } from 'vue';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import type { AppService } from '@/framework/app/AppService';
import { LanguageChangedEvent } from './events';
import { TranslationService } from './TranslationService';

const texts = {
  'Files.uploaded':
    'Dodano {count} plików | Plik {fileName} został dodany | Dodano {count} pliki | Dodano {count} plików',
  'Files.removed': 'Plik {fileName} został usunięty',
  'Files.two': 'brak | jeden',
  'Error.retry': 'Odśwież {refresh} lub napisz na pomoc@example.test',
};

const trigger = vi.fn();
let service: TranslationService;
beforeEach(async () => {
  const container = new Container();
  const translations = { defaultLang: 'pl', supportedLangs: ['pl', 'cz'] };
  container.bindMock(Korvo.AppService, { getConfig: () => ({ translations }) } as unknown as AppService);
  container.bindMock(Korvo.Events, { trigger });
  container.bind(Korvo.TranslationService, TranslationService);
  service = container.get(Korvo.TranslationService);
  service.use({
    pl: { Global: async () => texts },
    cz: { Global: async () => ({ 'Files.removed': 'Soubor {fileName} byl odstraněn' }) },
  });
  await service.createTranslations();
});

describe('TranslationService', () => {
  it.each<[number, string]>([
    [0, 'Dodano 0 plików'],
    [1, 'Plik a.pdf został dodany'],
    ...[2, 3, 4, 22, 102].map((count): [number, string] => [count, `Dodano ${count} pliki`]),
    ...[5, 11, 12, 14, 21, 25, 112].map((count): [number, string] => [count, `Dodano ${count} plików`]),
  ])('counts %i in Polish', (count, text) => {
    expect(service.translateChoice('Files.uploaded', count, { fileName: 'a.pdf', count: 99 })).toBe(text);
  });

  it('shows a key without a text as it stands', () => {
    expect(service.translate('Promocja | A {b}')).toBe('Promocja | A {b}');
    expect(service.translateChoice('Files.two', 7)).toBe('jeden');
  });

  it('escapes what fills the places of a text that is shown as HTML', () => {
    const params = { fileName: '<img src=x onerror="alert(1)">' };
    expect(service.translateHtml('Files.removed', params)).toBe(
      'Plik &lt;img src=x onerror=&quot;alert(1)&quot;&gt; został usunięty',
    );
  });

  it('changes the language, once, to a supported one', async () => {
    trigger.mockClear();
    await service.changeLanguage('pl');
    expect(trigger).not.toHaveBeenCalled();
    await expect(service.changeLanguage('de')).rejects.toThrow('Language not supported');
    await service.changeLanguage('cz');
    expect(trigger).toHaveBeenCalledWith(LanguageChangedEvent, { currentLang: 'cz' });
    expect(service.translate('Files.removed', { fileName: 'a' })).toBe('Soubor a byl odstraněn');
    expect(service.translate('Files.two', { count: 0 })).toBe('brak');
  });

  it('gives templates their texts, with content in the places of a message', () => {
    const element = document.createElement('div');
    const Screen = defineComponent({
      render() {
        return [
          this.$t('Files.removed', { fileName: 'b' }),
          h(resolveComponent('i18n'), { path: 'Error.retry', tag: 'p' }, { refresh: () => h('a', 'stronę') }),
        ];
      },
    });
    createApp(Screen).use(service.i18n.instance).mount(element);
    expect(element.innerHTML).toContain(
      'Plik b został usunięty<p>Odśwież <a>stronę</a> lub napisz na pomoc@example.test</p>',
    );
  });
});

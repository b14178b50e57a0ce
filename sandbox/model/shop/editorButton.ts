const STYLE =
  'min-height:48px;padding:0;border:0;background:none;color:var(--color-brand);font:inherit;font-weight:var(--weight-bold)';

/** A button in an editors' text; the attributes tell the application what it is for. */
export const markedButton = (label: string, attributes: string): string =>
  `<p><button type="button" ${attributes} style="${STYLE}">${label}</button></p>`;

/** One by which the application opens one of its drawers. */
export const editorButton = (label: string, drawerType: string): string =>
  `${markedButton(label, '')}<script>
  document.currentScript.previousElementSibling.firstElementChild.addEventListener('click', () =>
    _editorApi.showContent('drawer', { drawerType: '${drawerType}' }));
  </script>`;

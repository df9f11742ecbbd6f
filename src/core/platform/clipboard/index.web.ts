import type { Clipboard } from './types';

/** Fallback for pages served over plain HTTP (to a phone on the LAN), which have no `navigator.clipboard`. */
function copyThroughField(text: string) {
  const field = document.createElement('textarea');
  const focused = document.activeElement;
  field.value = text;
  field.readOnly = true;
  field.style.cssText = 'position:fixed;opacity:0';
  document.body.append(field);
  field.select();
  const copied = document.execCommand('copy');
  field.remove();
  if (focused instanceof HTMLElement) focused.focus();
  if (!copied) throw new Error('The browser refused to copy');
}

export const clipboard: Clipboard = {
  async copy(text) {
    if (navigator.clipboard) await navigator.clipboard.writeText(text);
    else copyThroughField(text);
  },
};

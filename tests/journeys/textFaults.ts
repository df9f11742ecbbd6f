/** Looks for what people read or hear and can't understand. Runs in the page, so each function brings all that it needs. */

/** Keys of texts, or what looks like one, markup that isn't rendered, and values that should never have become a text. */
export function findSlips() {
  const fields = [...document.querySelectorAll<HTMLInputElement>('input, textarea')];
  const texts = [
    document.body.innerText,
    ...fields.flatMap(({ value, placeholder }) => [value, placeholder]),
    ...[...document.querySelectorAll('[aria-label]')].map(({ ariaLabel }) => ariaLabel),
  ];
  const slips = /\b[a-z]+(_[a-z\d]+)+\b|undefined|\bnull\b|NaN|Invalid Date|\[object \w+\]|<\/?\w+>|link\[/g;
  return [...new Set(texts.join('\n').match(slips))];
}

/**
 * Everything in front that can be pressed or filled in, but has no name that a screen reader could say, each with what it
 * stands beside.
 */
export function findUnnamed() {
  const byRole = (roles: string) => roles.replace(/\w+/g, '[role=$&]');
  const fields = `input, textarea, select, ${byRole('textbox, searchbox, combobox, spinbutton, slider')}`;
  const buttons = `button, a[href], ${byRole('button, link, tab, switch, checkbox, radio, menuitem, option')}`;
  const controls = `${fields}, ${buttons}`;

  const isThere = (element: Element) =>
    !element.closest('[inert], [aria-hidden=true]') && element.checkVisibility({ visibilityProperty: true });
  /** What scrolls takes the focus too, for the arrow keys, and needs no name. */
  const canBePressed = (element: Element) =>
    element.matches(controls) || !/auto|scroll/.test(getComputedStyle(element).overflow);
  const canBeSaid = (text?: string | null) => /[\p{L}\p{N}\p{S}]/u.test(text ?? '');
  const hasAny = (element: Element, attributes: string[]) =>
    attributes.some(attribute => canBeSaid(element.getAttribute(attribute)));

  function hasWords(node: Node): boolean {
    if (!(node instanceof Element)) return canBeSaid(node.nodeValue);
    return isThere(node) && (hasAny(node, ['aria-label', 'alt', 'title']) || [...node.childNodes].some(hasWords));
  }
  function hasName(element: Element) {
    const ids = element.getAttribute('aria-labelledby')?.split(/\s+/) ?? [];
    const labels = [...ids.map(id => document.getElementById(id)), ...((element as HTMLInputElement).labels ?? [])];
    if (labels.some(label => canBeSaid(label?.textContent))) return true;
    // What stands in a field is its value, not its name.
    return element.matches(fields) ? hasAny(element, ['aria-label', 'title', 'placeholder']) : hasWords(element);
  }
  function describe(element: Element) {
    let around = element.parentElement;
    while (around?.parentElement && !canBeSaid(around.innerText)) around = around.parentElement;
    const beside = around?.innerText.trim().replace(/\s+/g, ' ').slice(0, 40);
    const { x, y } = element.getBoundingClientRect();
    return `${element.role ?? element.localName} at ${Math.round(x)}, ${Math.round(y)} beside "${beside}"`;
  }
  return [...document.querySelectorAll(`${controls}, [tabindex="0"]:not([role=presentation])`)]
    .filter(element => isThere(element) && canBePressed(element) && !hasName(element))
    .map(describe);
}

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

/**
 * What has too little room: titles that lie over a button, what runs off the screen or leaves a computer's column, icons
 * that a long text has squeezed, broken words, and tabs that are cut although their strip could be wider.
 */
export function findCrowded() {
  const ROUNDING = 1.5;
  /** On a phone, the whole screen. */
  const column = document.body.getBoundingClientRect();
  const isThere = (element: Element) =>
    !element.closest('[inert], [aria-hidden=true]') &&
    element.checkVisibility({ visibilityProperty: true, opacityProperty: true });
  const all = (selector: string) => [...document.querySelectorAll(selector)].filter(isThere);
  function describe(element: Element): string {
    const words = (element.textContent || element.ariaLabel || '').trim().slice(0, 40);
    return words || !element.parentElement ? `"${words}"` : describe(element.parentElement);
  }

  const texts: { element: HTMLElement; range: Range }[] = [];
  const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  for (let node = walker.nextNode(); node; node = walker.nextNode()) {
    const element = node.parentElement!;
    if (!node.nodeValue!.trim() || !isThere(element)) continue;
    const range = document.createRange();
    range.selectNodeContents(node);
    texts.push({ element, range });
  }

  /** The boxes of the words and pictures in it, without its padding, and as far as no list has scrolled them away. */
  function drawnIn(element: Element) {
    const edge = element.getBoundingClientRect();
    const lists: DOMRect[] = [];
    for (let around = element.parentElement; around; around = around.parentElement) {
      if (/auto|scroll/.test(getComputedStyle(around).overflowY)) lists.push(around.getBoundingClientRect());
    }
    const words = texts
      .filter(text => element.contains(text.element))
      .map(({ range }) => range.getBoundingClientRect());
    const pictures = [...element.querySelectorAll('svg, img')].map(picture => picture.getBoundingClientRect());
    // A title that is cut ends where its box does.
    return [...words, ...pictures].map(({ left, right, top, bottom }) => ({
      left: Math.max(left, edge.left),
      right: Math.min(right, edge.right),
      top: Math.max(top, ...lists.map(list => list.top)),
      bottom: Math.min(bottom, ...lists.map(list => list.bottom)),
    }));
  }
  type Box = ReturnType<typeof drawnIn>[number];
  const isOver = (one: Box, other: Box) =>
    Math.min(one.right, other.right) - Math.max(one.left, other.left) > ROUNDING &&
    Math.min(one.bottom, other.bottom) - Math.max(one.top, other.top) > ROUNDING;

  const buttons = all('button, a[href], [role=button], [role=tab]').map(element => ({
    element,
    boxes: drawnIn(element),
  }));
  const covering = all('[role=heading], h1, h2').flatMap(title => {
    const words = drawnIn(title);
    return (
      buttons
        .filter(({ element }) => !element.contains(title) && !title.contains(element))
        // What lies under a dialog isn't beside its title.
        .filter(({ element }) => element.closest('[aria-modal]') === title.closest('[aria-modal]'))
        .filter(({ boxes }) => boxes.some(box => words.some(word => isOver(word, box))))
        .map(({ element }) => `the title ${describe(title)} lies over the button ${describe(element)}`)
    );
  });

  const squeezed = all('svg[width]')
    .filter(icon => Number(icon.getAttribute('width')) - icon.getBoundingClientRect().width > ROUNDING)
    .map(icon => `an icon beside ${describe(icon)} is squeezed`);

  /** Long rows and neighbouring pages lie outside, and whatever is narrower than the screen cuts its texts itself. */
  function isCutOnPurpose(element: Element) {
    for (let around: Element | null = element; around && around !== document.body; around = around.parentElement) {
      const { overflowX } = getComputedStyle(around);
      if (/auto|scroll/.test(overflowX) || (overflowX !== 'visible' && around.clientWidth < column.width - ROUNDING))
        return true;
    }
    return false;
  }
  const frames = all('*').filter(
    element => !element.children.length && parseFloat(getComputedStyle(element).borderWidth),
  );
  const outside = [...texts, ...frames.map(element => ({ element, range: element }))]
    .filter(({ range }) => {
      const { left, right } = range.getBoundingClientRect();
      return right - column.right > ROUNDING || column.left - left > ROUNDING;
    })
    .filter(({ element }) => !isCutOnPurpose(element))
    .map(({ element }) => `${describe(element)} runs off the screen`);

  /** Whether a word of it stands on two lines. Only names are so long that they may. */
  function hasBrokenWord({ range }: (typeof texts)[number]) {
    const isOnTwoLines = (part: Range) =>
      new Set([...part.getClientRects()].map(({ top }) => Math.round(top))).size > 1;
    if (!isOnTwoLines(range)) return false;
    const words = String(range).matchAll(/(?<!\p{L})\p{Script=Latin}{2,16}(?!\p{L})/gu);
    return [...words].some(({ index, 0: word }) => {
      const part = range.cloneRange();
      part.setStart(range.startContainer, index);
      part.setEnd(range.startContainer, index + word.length);
      return isOnTwoLines(part);
    });
  }
  const broken = texts.filter(hasBrokenWord).map(({ element }) => `${describe(element)} is broken`);

  /** By its own box or by one around it. A box without any width is that of a closed label. */
  function isCut({ element, range }: (typeof texts)[number]) {
    const { width } = range.getBoundingClientRect();
    for (let around = element; !around.matches('[role=tab]'); around = around.parentElement!) {
      const room = getComputedStyle(around).overflowX === 'visible' ? 0 : around.clientWidth;
      if (room > 0 && width - room > ROUNDING) return true;
    }
    return false;
  }
  const cut = texts
    .filter(({ element }) => element.closest('[role=tablist] [role=tab]'))
    .filter(({ element }) => element.closest('[role=tablist]')!.clientWidth < column.width)
    .filter(isCut)
    .map(({ element }) => `the tab ${describe(element)} is cut`);

  return [...new Set([...covering, ...squeezed, ...outside, ...broken, ...cut])];
}

/** The texts that end with "…", as they would read. People's own may; the app's are written for the room that they have. */
export function findCut() {
  const hasLostSome = (element: HTMLElement) =>
    element.scrollWidth > element.clientWidth ||
    // A line may be a little higher than its letters.
    element.scrollHeight - element.clientHeight > parseFloat(getComputedStyle(element).fontSize) / 2;
  return [...document.querySelectorAll<HTMLElement>('body *')]
    .filter(element => element.textContent && !element.closest('[inert], [aria-hidden=true]'))
    .filter(element => element.clientWidth > 0 && getComputedStyle(element).textOverflow === 'ellipsis')
    .filter(element => element.checkVisibility({ visibilityProperty: true, opacityProperty: true }))
    .filter(hasLostSome)
    .map(({ textContent }) => textContent);
}

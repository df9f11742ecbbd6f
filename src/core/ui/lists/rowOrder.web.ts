/** A list has come to rest once its rows have kept their places for this long. Slow scrolling must not count as rest. */
const REST = 400;

const places = new WeakMap<Element, number>();
const unsorted = new Set<Element>();
let timer: ReturnType<typeof setTimeout> | undefined;

/** Keeps the state of what is inside the row, such as how far a strip of pictures is scrolled, where the browser can. */
const move = (list: Element, row: Element, next: Element | null) =>
  'moveBefore' in list ? list.moveBefore(row, next) : (list as Element).insertBefore(row, next);

/** Moves the other rows around the one that has the focus, which could lose it by moving. */
function sort(list: Element) {
  const rows = [...list.children].toSorted((a, b) => places.get(a)! - places.get(b)!);
  const focused = rows.findIndex(row => row.contains(document.activeElement));
  const fixed = focused < 0 ? rows.indexOf(list.children[rows.length >> 1]!) : focused;
  for (let i = fixed - 1; i >= 0; i -= 1) {
    if (rows[i]!.nextElementSibling !== rows[i + 1]) move(list, rows[i]!, rows[i + 1]!);
  }
  for (let i = fixed + 1; i < rows.length; i += 1) {
    const next = rows[i - 1]!.nextElementSibling;
    if (next !== rows[i]) move(list, rows[i]!, next);
  }
}

/** A row that moves while it is pressed never gets its click. */
const isPressed = (list: Element) => list.matches(':active');

function sortAll() {
  for (const list of unsorted) {
    if (isPressed(list)) continue;
    unsorted.delete(list);
    sort(list);
  }
  clearTimeout(timer);
  if (unsorted.size > 0) timer = setTimeout(sortAll, REST);
}

/**
 * The list gives a row that has left the screen to another item, so its rows stand in the document in any order. Screen
 * readers and the Tab key follow the document.
 */
export function placeRow(row: Element, index: number) {
  places.set(row, index);
  unsorted.add(row.parentElement!);
  clearTimeout(timer);
  timer = setTimeout(sortAll, REST);
}

document.addEventListener('keydown', ({ key }) => key === 'Tab' && sortAll(), true);

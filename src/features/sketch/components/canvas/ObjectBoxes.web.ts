/*
 * Keeps DOM boxes over the movable objects, with handles to remove and resize the selected one.
 * show() matches the boxes to a list of objects and must come before place(), which skips an id
 * without a box. find() leads from a touched element back to its object, so that the caller can
 * choose a gesture. The boxes are kept by id and reused between calls.
 */
import type { CanvasObject } from '../../functions/canvasState';
import { centerOf, flatMatrix, matrixOf, type Placement } from '../../functions/placement';
import type { CanvasLabels } from './canvasTypes';

const ACCENT = '#8653F5';
const MARKER = 10;

const icon = (shapes: string) =>
  `<svg viewBox="0 0 24 24" width="60%" height="60%" fill="none" stroke="white" stroke-width="2.5" stroke-linecap="round" stroke-linejoin="round" aria-hidden="true">${shapes}</svg>`;
const CROSS = icon('<path d="M6 6l12 12M18 6L6 18"/>');
const ARROWS = icon('<path d="M14 4h6v6M20 4L4 20M10 20H4v-6"/>');

/**
 * The given style is spread last and wins over the two defaults. `content` is parsed as HTML, not
 * shown as text.
 */
function make<Tag extends 'div' | 'button'>(tag: Tag, style: Partial<CSSStyleDeclaration>, content = '') {
  const element = document.createElement(tag);
  Object.assign(element.style, { position: 'absolute', boxSizing: 'border-box', ...style });
  element.innerHTML = content;
  return element;
}

interface ObjectBox {
  box: HTMLElement;
  /**
   * Lies beside the box, not in it, so it keeps its size when the box grows. It has to be removed
   * separately.
   */
  marker: HTMLElement;
  /** Only on the selected object. */
  controls: HTMLElement[];
}

/** The boxes that lie over objects that can still be moved. They turn and grow with them. */
export class ObjectBoxes {
  private readonly boxes = new Map<string, ObjectBox>();

  constructor(
    private readonly container: HTMLElement,
    private readonly handle: number,
    private readonly labels: CanvasLabels,
    private readonly onRemove: (id: string) => void,
  ) {}

  /** The others let touches through. */
  show(objects: readonly CanvasObject[], editable: readonly string[], activeId: string | null) {
    const ids = new Set(objects.map(({ id }) => id));
    // Deleting from a Map while going through it is allowed and skips no entry.
    for (const [id, { box, marker }] of this.boxes) {
      if (ids.has(id)) continue;
      box.remove();
      marker.remove();
      this.boxes.delete(id);
    }
    for (const object of objects) {
      const own = this.boxes.get(object.id) ?? this.add(object);
      const isEditable = editable.includes(object.id);
      const isSelected = isEditable && object.id === activeId;
      // With 'none', a touch falls through to what lies beneath.
      own.box.style.pointerEvents = isEditable ? 'auto' : 'none';
      // The border stays 1px wide when transparent. The handles are placed from its inner edge and
      // would shift if it went away.
      own.box.style.border = `1px dotted ${isSelected ? ACCENT : 'transparent'}`;
      for (const control of own.controls) control.style.display = isSelected ? 'flex' : 'none';
    }
  }

  place({ id, width, height }: CanvasObject, placement: Placement) {
    const own = this.boxes.get(id);
    if (!own) return;
    // The matrix starts from the box's top left corner, hence the transformOrigin of 0 0 in `add`.
    own.box.style.transform = `matrix(${flatMatrix(matrixOf(placement, { width, height })).join()})`;
    const { x, y } = centerOf(placement, { width, height });
    own.marker.style.transform = `translate(${x}px, ${y}px)`;
  }

  /** Whose box or corner handle this is. */
  find(target: EventTarget | null) {
    for (const [id, { box, controls }] of this.boxes) {
      if (!(target instanceof Node) || !box.contains(target)) continue;
      const [close, corner] = controls;
      // The close button starts no gesture. Fingers then doesn't capture the pointer for the
      // frame, and the click still reaches the button.
      if (close!.contains(target)) return undefined;
      return { id, isCorner: corner!.contains(target) };
    }
    return undefined;
  }

  private add({ id, width, height }: CanvasObject): ObjectBox {
    const { handle, labels } = this;
    // Width and height are set once, at the object's own size; the matrix from place() does the
    // turning and growing.
    const box = make('div', {
      left: '0',
      top: '0',
      width: `${width}px`,
      height: `${height}px`,
      transformOrigin: '0 0',
    });
    box.dataset.object = id;
    const round = {
      width: `${handle}px`,
      height: `${handle}px`,
      padding: '0',
      alignItems: 'center',
      justifyContent: 'center',
      border: '2px solid white',
      borderRadius: '50%',
      background: ACCENT,
      boxShadow: '0 1px 3px rgba(0,0,0,0.4)',
    };
    // Half of the handle hangs outside the box: a handle of 24 gives -12px, which puts its middle
    // on the corner, inside the border.
    const close = make('button', { ...round, left: `${-handle / 2}px`, top: `${-handle / 2}px` }, CROSS);
    close.setAttribute('aria-label', labels.remove);
    close.onclick = () => this.onRemove(id);
    const corner = make('div', { ...round, right: `${-handle / 2}px`, bottom: `${-handle / 2}px` }, ARROWS);
    corner.setAttribute('role', 'img');
    corner.setAttribute('aria-label', labels.resize);
    box.append(close, corner);
    const marker = make('div', {
      left: '0',
      top: '0',
      width: `${MARKER}px`,
      height: `${MARKER}px`,
      border: `1px dotted ${ACCENT}`,
      borderRadius: '50%',
      pointerEvents: 'none',
      zIndex: '1',
    });
    this.container.append(box, marker);
    // The order matters: find() takes the first control as the close button and the second as the
    // corner.
    const own = { box, marker, controls: [close, corner] };
    this.boxes.set(id, own);
    return own;
  }
}

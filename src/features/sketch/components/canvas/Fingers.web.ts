import type { Point } from '../../functions/placement';

/** What the fingers that are down are doing. */
export interface Gesture {
  /** Each time a finger has come or gone: what they do is counted from here. */
  settle?(fingers: readonly Point[]): void;
  /** `way` has every point that the moved finger has passed since the last call. */
  move(fingers: readonly Point[], way: readonly Point[]): void;
  end?(): void;
  /** A second finger ends it. */
  isForOneFinger?: boolean;
}

/** Called with each finger that comes down while there is no gesture. */
type Begin = (target: EventTarget | null, others: number) => Gesture | undefined;

/** Follows the fingers on an element, or a mouse. Points are relative to its corner. */
export class Fingers {
  private readonly points = new Map<number, Point>();
  private gesture?: Gesture;

  constructor(
    private readonly element: HTMLElement,
    private readonly begin: Begin,
  ) {}

  listen(signal: AbortSignal) {
    const { element } = this;
    element.addEventListener('pointerdown', this.onDown, { signal });
    element.addEventListener('pointermove', this.onMove, { signal });
    element.addEventListener('pointerup', this.onUp, { signal });
    element.addEventListener('pointercancel', this.onUp, { signal });
    // A long touch would open the browser's menu.
    element.addEventListener('contextmenu', event => event.preventDefault(), { signal });
  }

  private pointOf({ clientX, clientY }: MouseEvent): Point {
    const { left, top } = this.element.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  }

  private readonly onDown = (event: PointerEvent) => {
    if (event.button !== 0) return;
    // A mouse that was let go beside the element is still among them.
    this.points.delete(event.pointerId);
    if (this.gesture?.isForOneFinger) this.end();
    else this.gesture ??= this.begin(event.target, this.points.size);
    this.points.set(event.pointerId, this.pointOf(event));
    if (this.gesture) this.element.setPointerCapture(event.pointerId);
    this.settle();
  };

  private readonly onMove = (event: PointerEvent) => {
    if (!this.points.has(event.pointerId)) return;
    this.points.set(event.pointerId, this.pointOf(event));
    const passed = event.getCoalescedEvents();
    const way = (passed.length > 0 ? passed : [event]).map(one => this.pointOf(one));
    this.gesture?.move([...this.points.values()], way);
  };

  private readonly onUp = (event: PointerEvent) => {
    if (!this.points.delete(event.pointerId)) return;
    if (this.points.size === 0) this.end();
    else this.settle();
  };

  private settle() {
    this.gesture?.settle?.([...this.points.values()]);
  }

  private end() {
    const { gesture } = this;
    this.gesture = undefined;
    gesture?.end?.();
  }
}

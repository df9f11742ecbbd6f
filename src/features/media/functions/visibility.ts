export interface Rectangle {
  rectTop: number;
  rectBottom: number;
  /** The x of the right edge. */
  rectWidth: number;
}

/** The page before the current one of a pager ends left of this. */
const LEAST_RIGHT_EDGE = 300;
/** A page that fills the window can be measured a hundredth of a point too wide. */
const ROUNDING = 0.5;

export const isInViewPort = ({ rectTop, rectBottom, rectWidth }: Rectangle, windowWidth: number) =>
  rectBottom !== 0 && rectTop >= 0 && rectWidth > LEAST_RIGHT_EDGE && rectWidth <= windowWidth + ROUNDING;

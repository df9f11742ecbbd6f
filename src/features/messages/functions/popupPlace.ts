export interface PopupMeasures {
  /** Older versions of Android leave the navigation bar out of it, so the popup is placed from the top. */
  windowHeight: number;
  topInset: number;
  /** The message's top and height in the window. */
  y: number;
  height: number;
  /** The height of the picture with the reactions and the menu. */
  contentHeight: number;
  gap: number;
}

export interface PopupPlace {
  /** The menu stands above the picture. */
  isReversed: boolean;
  /** The whole picture wouldn't leave room for the menu. */
  isCut: boolean;
  top: number;
}

/** The popup stays at its message while it fits there, and starts at the top of the screen otherwise. */
export function getPopupPlace({ windowHeight, topInset, y, height, contentHeight, gap }: PopupMeasures): PopupPlace {
  const isReversed = y > windowHeight / 2;
  if (isReversed) {
    const end = y + height + topInset;
    return { isReversed, isCut: false, top: contentHeight <= end ? end + gap - contentHeight : 0 };
  }
  const isCut = contentHeight > windowHeight;
  // A cut picture is much shorter than its message, whose top may lie far above the screen.
  const fits = !isCut && y + contentHeight + gap + topInset <= windowHeight;
  return { isReversed, isCut, top: fits ? y : 0 };
}

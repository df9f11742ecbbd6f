/** A track beside a list, divided evenly among the letters. Distances are measured from its top. */
export interface LetterTrack {
  height: number;
  letters: number;
}

const between = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);

export const slotHeight = ({ height, letters }: LetterTrack) => height / letters;

/** The index of the letter at a distance, clamped to the track. */
export const letterAt = (distance: number, track: LetterTrack) =>
  between(Math.floor(distance / slotHeight(track)), 0, track.letters - 1);

/** The thumb is as high as a slot, and never leaves the track. */
export const thumbTop = (distance: number, track: LetterTrack) =>
  between(distance, 0, track.height - slotHeight(track));

/** The section letter of a name. The list and the track's letters must both use it. */
export const firstLetter = (name: string | null | undefined) => [...(name ?? '').toUpperCase()][0] ?? '';

/** A slim track beside a list, divided evenly among the letters; distances count from its top. */
export interface LetterTrack {
  height: number;
  letters: number;
}

const between = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);

export const slotHeight = ({ height, letters }: LetterTrack) => height / letters;

/** The letter under a finger; one beyond an end of the track means the letter at that end. */
export const letterAt = (distance: number, track: LetterTrack) =>
  between(Math.floor(distance / slotHeight(track)), 0, track.letters - 1);

/** The thumb is as high as a slot, and never leaves the track. */
export const thumbTop = (distance: number, track: LetterTrack) =>
  between(distance, 0, track.height - slotHeight(track));

/** What a list sorted by name is divided by. Both the list and the track's owner must use it. */
export const firstLetter = (name: string | null | undefined) => [...(name ?? '').toUpperCase()][0] ?? '';

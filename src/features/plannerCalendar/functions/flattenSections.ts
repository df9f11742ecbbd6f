export interface Section {
  data: readonly unknown[];
}

type ItemOf<Of extends Section> = Of['data'][number];

/** A line of a sectioned list. The type keeps titles and rows apart when views are recycled. */
export type SectionLine<Of extends Section> =
  | { type: 'sectionHeader'; section: Of }
  | { type: 'row'; item: ItemOf<Of>; index: number; section: Of };

/** An element that is missing yet gets no line. */
export const flattenSections = <Of extends Section>(sections: readonly Of[]): SectionLine<Of>[] =>
  sections.flatMap(section => [
    { type: 'sectionHeader' as const, section },
    ...section.data.flatMap((item, index) => (item ? { type: 'row' as const, item, index, section } : [])),
  ]);

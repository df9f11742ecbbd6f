import type { ComponentType, ReactNode } from 'react';
import { View } from 'react-native';
import { MyList, type MyListProps } from '@/core/ui/lists/MyList';
import { normalize } from '@/core/ui/sizes';
import { flattenSections, type Section, type SectionLine } from '../functions/flattenSections';

interface SeparatorProps<Line> {
  index: number;
  leadingItem?: Line;
  trailingItem?: Line;
}

interface FlashSectionListProps<Of extends Section> extends Omit<
  MyListProps<SectionLine<Of>>,
  'data' | 'renderItem' | 'ItemSeparatorComponent' | 'getItemType'
> {
  sections: readonly Of[];
  renderSectionHeader: (info: { section: Of; extraData?: unknown }) => ReactNode;
  renderItem: (info: { item: Of['data'][number] }) => ReactNode;
  /** Between a row and the line after it. */
  ItemSeparatorComponent?: ComponentType<SeparatorProps<SectionLine<Of>>>;
  /** Between a title and the line after it. */
  SectionSeparatorComponent?: ComponentType<SeparatorProps<SectionLine<Of>>>;
}

/** A list with titles, which scroll with the rows. Floating buttons don't cover its end. */
export function FlashSectionList<Of extends Section>({
  sections,
  renderSectionHeader,
  renderItem,
  ItemSeparatorComponent,
  SectionSeparatorComponent,
  overrideItemLayout,
  ListFooterComponent,
  ...props
}: FlashSectionListProps<Of>) {
  const lines = flattenSections(sections);

  function renderSeparator(index: number) {
    const [line, next] = [lines[index], lines[index + 1]];
    const Separator = line?.type === 'row' ? ItemSeparatorComponent : SectionSeparatorComponent;
    return Separator && next && <Separator index={index} leadingItem={line} trailingItem={next} />;
  }

  return (
    <MyList
      {...props}
      data={lines}
      getItemType={({ type }) => type}
      renderItem={({ item: line, index, extraData }) => (
        <>
          {line.type === 'row'
            ? renderItem({ item: line.item })
            : renderSectionHeader({ section: line.section, extraData })}
          {renderSeparator(index)}
        </>
      )}
      overrideItemLayout={(layout, line, index, columns, extraData) => {
        overrideItemLayout?.(layout, line, index, columns, extraData);
        layout.span = line.type === 'row' ? 1 : columns;
      }}
      ListFooterComponent={
        <>
          {ListFooterComponent as ReactNode}
          <View style={{ height: normalize(70) }} />
        </>
      }
    />
  );
}

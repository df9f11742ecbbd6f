import type { FlashListRef } from '@shopify/flash-list';
import type { ReactElement, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyList, type MyListProps } from '@/core/ui/lists/MyList';
import { Refresher } from '@/core/ui/lists/Refresher';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import type { ChatIconName } from '@/features/chat/constants/chatIconNames';
import type { SectionRow } from '../functions/daySections';

type Passed<Item> = Pick<MyListProps<SectionRow<Item>>, 'ListHeaderComponent' | 'onLoad'>;

interface SectionedListProps<Item> extends Passed<Item> {
  rows: readonly SectionRow<Item>[];
  renderItems: (items: Item[]) => ReactElement;
  emptyIcon: ChatIconName;
  emptyText: string;
  /** In place of the icon and the text. */
  empty?: ReactElement;
  onRefresh?: () => void;
  ref?: Ref<FlashListRef<SectionRow<Item>>>;
}

/** The windowed list of a group's photos, files or links, with a heading for each day. */
export function SectionedList<Item>({
  rows,
  renderItems,
  emptyIcon,
  emptyText,
  empty,
  onRefresh,
  ...props
}: SectionedListProps<Item>) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyList
      {...props}
      data={rows}
      keyExtractor={({ key }) => key}
      getItemType={({ items }) => (items ? 'items' : 'day')}
      refreshControl={onRefresh && <Refresher refreshing={false} onRefresh={onRefresh} />}
      renderItem={({ item: row }) =>
        row.items ? (
          renderItems(row.items)
        ) : (
          <MyTextMediumSm role="heading" style={styles.day}>
            {row.day}
          </MyTextMediumSm>
        )
      }
      empty={
        empty ?? (
          <View style={styles.empty}>
            <ChatIcon name={emptyIcon} size={normalize(56)} color={color.interface[40]} />
            <MyTextSmGray>{t(emptyText)}</MyTextSmGray>
          </View>
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  day: { paddingHorizontal: Spacing.md, paddingTop: Spacing.md, paddingBottom: Spacing.xs },
  empty: { ...globalStyles.center, gap: Spacing.sm, paddingVertical: normalize(120) },
});

/*
 * Draws a row of equally wide tabs, one for each entry of mediaTabs, and reports a press by media
 * type. The selection isn't kept here: the parent passes the selected index and gets a type back,
 * so it has to look that type up in mediaTabs to learn the new index. The position of an entry in
 * that array is what ties a tab to its page.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import { MediaType } from '@/features/chat/constants/roomParts';

/** In the order of the pages. */
export const mediaTabs = [
  { type: MediaType.IMAGE, icon: 'photo', title: 'title_group_media_files_medias' },
  { type: MediaType.FILE, icon: 'file', title: 'title_chat_option_group_files' },
  { type: MediaType.LINK, icon: 'link', title: 'title_chat_option_group_links' },
  { type: MediaType.ALBUM, icon: 'album', title: 'title_chat_option_group_albums' },
] as const;

/** The four tabs of a chat's stored media. */
export function ChatOptionMediaTabComponent({
  tabIndex,
  onTabChange,
}: {
  /**
   * A position in mediaTabs, from 0 to 3; with another value no tab is shown as selected.
   */
  tabIndex: number;
  /**
   * Also called for the tab that is already selected, as presses aren't filtered.
   */
  onTabChange: (type: MediaType) => void;
}) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View role="tablist" style={styles.bar}>
      {mediaTabs.map(({ type, icon, title }, index) => {
        const isSelected = index === tabIndex;
        // Icon and title share this colour, which has to suit the background chosen below. With
        // tabIndex 1, the file tab gets primaryContrast on primary, and the other three get the
        // text colour on the secondary background.
        const ink = isSelected ? color.primaryContrast : color.text[80];
        return (
          <Pressable
            key={type}
            role="tab"
            aria-selected={isSelected}
            onPress={() => onTabChange(type)}
            {...spaceKey(() => onTabChange(type))}
            style={[styles.tab, { backgroundColor: isSelected ? color.primary : color.background.secondary }]}
          >
            <ChatIcon name={icon} size={normalize(20)} color={ink} />
            <MyTextMediumXs numberOfLines={1} style={{ color: ink }}>
              {t(title)}
            </MyTextMediumXs>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  tab: { flex: 1, gap: Spacing.xxs, padding: Spacing.xs, borderRadius: RadiusSizes.md, ...globalStyles.center },
});

/*
 * Draws one support request in the list, with its title, a line of its content, the number of
 * files and the date. The background tells whether a reply is still unread. Pressing the texts
 * opens the support chat, and the button beside them opens the request's menu.
 */
import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import Paperclip from 'lucide-react-native/icons/paperclip';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { SupportRequest } from '@/core/network/answers/support';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYYHHmm } from '@/core/utils/dates';
import { openRequestMenu, openRequestScreen } from '../data/requestMenu';
import { isReadRequestSupport } from '../functions/isReadRequestSupport';

export function SupportRequestRow({ request }: { request: SupportRequest }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { title, content, attached_files, created_at } = request;
  // A request without a reply counts as read and gets the plain background. One with replied_at
  // set and is_read_reply false gets the tinted one, until the read status in the store changes.
  const backgroundColor = isReadRequestSupport(request) ? color.background.primary : color.primaryLight;
  // The optional parts end in null and not in a bare value: with 0 files, `length && …` would
  // yield the number 0, which React Native can't render outside a text. The menu button is a
  // sibling of the touchable, so pressing it doesn't open the chat as well.
  return (
    <View style={[styles.row, { backgroundColor, borderColor: color.interface[30] }]}>
      <MyTouchableOpacity style={styles.texts} onPress={openRequestScreen}>
        <MyTextMedium autolink={false} numberOfLines={1}>
          {title}
        </MyTextMedium>
        {content ? (
          <MyTextSm autolink={false} numberOfLines={1}>
            {content}
          </MyTextSm>
        ) : null}
        {attached_files?.length ? (
          <View style={styles.files}>
            <Paperclip size={normalize(14)} color={color.text[80]} />
            <MyTextXs>{t('title_support_request_attach_file_count').format(attached_files.length)}</MyTextXs>
          </View>
        ) : null}
        {created_at ? <MyTextXs style={styles.date}>{formatDateMMDDYYYYHHmm(created_at)}</MyTextXs> : null}
      </MyTouchableOpacity>
      <MyIconButton
        aria-label={`${t('title_app_modal_optional')}: ${title ?? ''}`}
        icon={<EllipsisVertical size={normalize(20)} color={color.text[80]} />}
        onPress={() => openRequestMenu(request)}
        style={styles.menu}
      />
    </View>
  );
}

/**
 * The texts take the width that the menu button leaves, so long titles are cut off instead of
 * pushing it out of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', borderBottomWidth: StyleSheet.hairlineWidth },
  texts: { flex: 1, gap: Spacing.xxs, paddingStart: Spacing.md, paddingVertical: Spacing.sm },
  files: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  date: { opacity: 0.65 },
  menu: { padding: Spacing.sm },
});

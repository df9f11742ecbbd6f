/*
 * Draws the row of buttons under a share: one that sends and, if the caller gives a handler for
 * it, one before it that makes a post. It decides nothing about what is sent or to whom.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { globalStyles } from '@/core/ui/globalStyles';
import { FontSizes, Spacing } from '@/core/ui/sizes';

interface SendButtonsProps {
  onSend: () => void;
  /** Without it there is no button for a post. */
  onPost?: () => void;
}

export function SendButtons({ onSend, onPost }: SendButtonsProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.buttons}>
      {onPost && (
        <MySecondaryButton
          title={t('btn_share_message_send_announcement')}
          onPress={onPost}
          style={styles.post}
          styleTitle={styles.title}
        />
      )}
      <MyPrimaryButton
        title={t('btn_reaction_bottom_sheet_send')}
        onPress={onSend}
        style={globalStyles.fill}
        styleTitle={styles.title}
      />
    </View>
  );
}

/**
 * The post button's flex lets it share the row's width, and its zero margin leaves the gap as the
 * space between the two.
 */
const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
  post: { flex: 1, marginHorizontal: 0 },
  title: { fontSize: FontSizes.sm },
});

/*
 * Centres a card with a heading and the caller's content inside an InputDialog. The title serves
 * twice, as the visible heading and as the dialog's label.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { DialogBgContentView } from '@/core/ui/modals/dialogPieces';
import { InputDialog } from '@/core/ui/modals/InputDialog';
import type { ModalName } from '@/core/ui/modals/modalNames';
import { Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';

interface ChoiceDialogProps {
  visible?: boolean;
  /**
   * Handed on to InputDialog, so it has to be the name under which the caller's modal is opened
   * and closed.
   */
  name: ModalName;
  title: string;
  children: ReactNode;
}

/** The frame of the attachment panel's dialogs: a titled card in the middle of the screen. */
export const ChoiceDialog = ({ visible, name, title, children }: ChoiceDialogProps) => (
  <InputDialog visible={visible} name={name} label={title}>
    <View pointerEvents="box-none" style={styles.centre}>
      <DialogBgContentView style={styles.card}>
        <MyTextBold autolink={false} role="heading" numberOfLines={3}>
          {title}
        </MyTextBold>
        {children}
      </DialogBgContentView>
    </View>
  </InputDialog>
);

/**
 * The centring view fills the dialog, but with box-none it takes no presses itself, so those
 * beside the card reach what lies behind.
 */
const styles = StyleSheet.create({
  centre: { flex: 1, justifyContent: 'center', padding: Spacing.md },
  card: { alignSelf: 'stretch', gap: Spacing.xs },
});

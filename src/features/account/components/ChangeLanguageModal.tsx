/*
 * Lets somebody pick a language from a list of countries and apply it. Tapping a row moves the
 * selection that useLanguageList holds, and the button at the bottom goes through confirmLanguage
 * before applyExactLanguage gets the selected code. Closing by the header or by the sheet itself
 * skips that step.
 */
import { ScrollView } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { SCREEN_HEIGHT, Spacing } from '@/core/ui/sizes';
import { applyExactLanguage } from '../data/targetLanguage';
import { useLanguageList } from '../hooks/useLanguageList';
import { confirmLanguage } from './confirmLanguage';
import { LanguageRow } from './LanguageRow';

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    /**
     * The sheet takes no props of its own: Record<string, never> makes the compiler refuse them.
     */
    ChangeLanguageModal: Record<string, never>;
  }
}

const close = () => closeModal(ModalName.CHANGE_LANGUAGE_MODAL);

/** The same choice from below, by countries. Nothing changes before "Apply". */
export function ChangeLanguageModal({ visible }: { visible?: boolean }) {
  const { t } = useTranslation();
  const { languages, selected, select, handleAddDevLanguage } = useLanguageList();

  // The sheet is told to close first and the change isn't awaited, so it doesn't stay in front
  // while the language is being applied. The callback uses the code that was selected when the
  // button was pressed.
  const apply = () =>
    confirmLanguage(() => {
      close();
      void applyExactLanguage(selected);
    });

  const content = (
    <>
      <MyModalHeader title={t('title_choose_country')} onRightPress={close} />
      <ScrollView
        role="radiogroup"
        style={{ maxHeight: SCREEN_HEIGHT * 0.6 }}
        contentContainerStyle={{ gap: Spacing.xs, padding: Spacing.md }}
      >
        {languages.map(code => (
          <LanguageRow
            key={code}
            code={code}
            isSelected={code === selected}
            onPress={() => select(code)}
            onLongPress={() => handleAddDevLanguage(code)}
          />
        ))}
      </ScrollView>
      <MyPrimaryBottomButton title={t('btn_app_apply')} onPress={apply} />
    </>
  );
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={t('title_choose_country')}
      componentContent={content}
    />
  );
}

import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getIcon } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { MyContainerCenter } from '@/core/ui/layout/containers';
import { Spacing } from '@/core/ui/sizes';
import { MyTextSmGray } from '@/core/ui/text/textVariants';

/** In place of a list of people that has none. */
export function NobodyHere({ text }: { text: TextKey }) {
  const { t } = useTranslation();
  return (
    <MyContainerCenter style={{ gap: Spacing.md, padding: Spacing.xxl }}>
      {getIcon(undefined, EmptyScreenType.FLOWING)}
      <MyTextSmGray style={{ textAlign: 'center' }}>{t(text)}</MyTextSmGray>
    </MyContainerCenter>
  );
}

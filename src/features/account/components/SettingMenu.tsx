import { Fragment } from 'react';
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MySection, type MySectionProps } from '@/core/ui/rows/MySection';
import type { SettingItemType } from '../constants/settingItems';
import type { SettingSection } from '../functions/settingMenus';

interface SettingMenuProps {
  sections: readonly SettingSection[];
  renderItem: (item: SettingItemType) => ReactNode;
  textSizing?: Pick<MySectionProps, 'enableScaleFont' | 'minFontSize' | 'maxFontSize'>;
}

export function SettingMenu({ sections, renderItem, textSizing }: SettingMenuProps) {
  const { t } = useTranslation();
  return (
    <ScrollView>
      {sections.map(({ title, items }, index) => (
        <Fragment key={title}>
          {index > 0 && <MyDivider type={DividerType.md} />}
          <MySection primaryText={t(title)} {...textSizing} />
          {items.map(item => (
            <Fragment key={item}>{renderItem(item)}</Fragment>
          ))}
        </Fragment>
      ))}
    </ScrollView>
  );
}

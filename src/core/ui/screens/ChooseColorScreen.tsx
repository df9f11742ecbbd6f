/*
 * Lets the user choose a colour on a grid or a spectrum and hands it back to the screen that
 * opened this one. The picker reports changes into local state, and nothing leaves the screen
 * until the bottom button runs `apply`. Leaving by another way therefore skips both the storage
 * and the callback.
 */
import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { setColorListSelected } from '@/core/storage/settings';
import { MyPrimaryBottomButton } from '../buttons/bottomButtons';
import { ColorPickerComponent } from '../colors/ColorPickerComponent';
import { NO_COLOR } from '../colors/RecentColorList';
import { MyHeader } from '../headers/MyHeader';
import { MySafeAreaView } from '../layout/containers';
import { MyKeyboardAwareScrollView } from '../layout/MyKeyboardAwareScrollView';
import { Spacing } from '../sizes';
import { MyTabTickView } from '../tabs/MyTabTickView';
import type { TabId } from '../tabs/MyTabView';
import { useTheme } from '../theme/ThemeProvider';

export const ChooseColorTab = { GRID: 'GRID', SPECTRUM: 'SPECTRUM' } as const;

interface ChooseColorParams {
  color?: string;
  /** Gets the applied colour, in upper case. */
  callback?: (color: string) => void;
}

/**
 * Adds this route to the shared `RouteParams` interface by declaration merging, which keeps the
 * parameter types next to the screen that reads them.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CHOOSE_COLOR_SCREEN]: ChooseColorParams;
  }
}

/** Lets the user pick a colour and passes it to the route's `callback`. */
export function ChooseColorScreen() {
  const params = useRouteParams(ScreenConstant.CHOOSE_COLOR_SCREEN);
  const theme = useTheme().color;
  const { t } = useTranslation();
  const [tab, setTab] = useState<TabId>(ChooseColorTab.GRID);
  // Holds the colour last reported by the picker. The route's `color` goes to the picker and not
  // into this state.
  const [color, setColor] = useState(NO_COLOR);

  // Storage gets the colour as the picker reported it, the callback gets it in upper case:
  // `#ff8800` is passed on as `#FF8800`. The callback runs before the screen closes, and without
  // one the colour is still stored.
  const apply = () => {
    setColorListSelected(color);
    params.callback?.(color.toUpperCase());
    goBack();
  };
  const tabs = [
    { type: ChooseColorTab.GRID, name: t('title_choose_color_grid_type') },
    { type: ChooseColorTab.SPECTRUM, name: t('title_choose_color_spectrum_type') },
  ];
  // Both tabs share one picker element and switch just its `isGrid`, so React keeps the picker's
  // state when the tab changes.
  return (
    <MySafeAreaView style={{ backgroundColor: theme.background.primary }}>
      <MyHeader title={t('title_choose_color')} />
      <MyTabTickView filterTags={tabs} filterTag={tab} onTabPress={setTab} style={{ marginTop: Spacing.md }} />
      <MyKeyboardAwareScrollView>
        <ColorPickerComponent
          initialColor={params.color}
          isGrid={tab === ChooseColorTab.GRID}
          onColorChanged={setColor}
        />
      </MyKeyboardAwareScrollView>
      <MyPrimaryBottomButton title={t('btn_choose_color_list_selected')} onPress={apply} />
    </MySafeAreaView>
  );
}

/*
 * Builds one screen with a tab for each entry of `sections` and mounts the component of the chosen
 * tab below the bar. While the module loads, it registers the modals and shop screens, starts
 * loading the fonts and hides the launch screen, so that this is under way before the first
 * render. Two states drive the rest: the theme mode, switched from the header, and the name of the
 * shown tab. The hosts for progress, modals, timed alerts and toasts are siblings of the page
 * inside the theme provider, so what a section opens outlives a change of tab and follows the
 * theme.
 */
import { useState } from 'react';
import type { ComponentType } from 'react';
import { ScrollView, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { loadFonts } from '@/core/platform/fonts';
import { launchScreen } from '@/core/platform/launchScreen';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { registerLazyModals } from '@/core/ui/lazy/lazyComponents';
import { AlertTimeView } from '@/core/ui/modals/AlertTimeView';
import { ModalHost } from '@/core/ui/modals/ModalHost';
import { ProgressDialog } from '@/core/ui/modals/ProgressDialog';
import { ToastHost } from '@/core/ui/modals/ToastHost';
import { Spacing } from '@/core/ui/sizes';
import { MyTabView, type TabId } from '@/core/ui/tabs/MyTabView';
import { ThemeMode } from '@/core/ui/theme/theme';
import { ThemeProvider } from '@/core/ui/theme/ThemeProvider';
import { registerShopScreens } from '@/features/shops/business/data/shopScreens';
import { features } from '../features';
import { AreaSection } from './AreaSection';
import { BandSection } from './BandSection';
import { BodySection } from './BodySection';
import { BookingSection } from './BookingSection';
import { ButtonSection } from './ButtonSection';
import { CatalogueSection } from './CatalogueSection';
import { ChatRowSection } from './ChatRowSection';
import { CheckedFormSection } from './CheckedFormSection';
import { CustomerSection } from './CustomerSection';
import { tell } from './Example';
import { FormSection } from './FormSection';
import { InputSection } from './InputSection';
import { LetterSection } from './LetterSection';
import { ListSection } from './ListSection';
import { MapSection } from './MapSection';
import { MediaSection } from './MediaSection';
import { ModalSection } from './ModalSection';
import { OrderingSection } from './OrderingSection';
import { PageSection } from './PageSection';
import { PagingSection } from './PagingSection';
import { PickerSection } from './PickerSection';
import { PictureSection } from './PictureSection';
import { PlannerSection } from './PlannerSection';
import { PostSection } from './PostSection';
import { QrSection } from './QrSection';
import { ShopSection } from './ShopSection';
import { StorefrontSection } from './StorefrontSection';
import { TextSection } from './TextSection';
import { WalletSection } from './WalletSection';

/**
 * The keys do three jobs: they are the tab titles, the tab ids and the values that `shown` takes.
 * Their order is the order of the tabs. A section that brings its own vertical scrolling or fills
 * the screen must also be put in `whole`, or it lands inside a ScrollView, where a list has no
 * bounded height and can't limit the rows it builds.
 */
const sections: Record<string, ComponentType> = {
  Buttons: ButtonSection,
  Inputs: InputSection,
  Texts: TextSection,
  Modals: ModalSection,
  Pictures: PictureSection,
  Media: MediaSection,
  Forms: FormSection,
  Rules: CheckedFormSection,
  Pickers: PickerSection,
  Areas: AreaSection,
  Map: MapSection,
  Codes: QrSection,
  Shops: ShopSection,
  Ordering: OrderingSection,
  Catalogue: CatalogueSection,
  Wallet: WalletSection,
  Chats: ChatRowSection,
  Planner: PlannerSection,
  Posts: PostSection,
  Storefront: StorefrontSection,
  Customers: CustomerSection,
  Bookings: BookingSection,
  Bodies: BodySection,
  Bands: BandSection,
  Letters: LetterSection,
  List: ListSection,
  Paging: PagingSection,
  Page: PageSection,
};
/** These scroll by themselves. */
const whole = new Set<ComponentType>([
  AreaSection,
  BodySection,
  CatalogueSection,
  LetterSection,
  ListSection,
  MapSection,
  PagingSection,
  PageSection,
]);
/**
 * Name and id are the same text, such as `{ type: 'Map', name: 'Map' }`, so a pressed tab can be
 * looked up in `sections` directly.
 */
const tabs = Object.keys(sections).map(name => ({ type: name, name }));

// Sections open modals by name, so each feature's modals have to be registered before the first
// press. At module level this happens once, not on each render.
for (const { modals } of features) registerLazyModals(modals);
// With no navigation in the gallery, a request to open a shop screen ends as a toast with its
// arguments.
registerShopScreens(screen => tell('opens', screen));
// Not awaited: the first render doesn't wait for the fonts.
void loadFonts();
// The gallery stands in the place of the app's root, so it has to take the launch screen down
// itself.
launchScreen.hide();

/** A gallery of every shared component in its states, for developers. It replaces the app's root. */
export function DevGallery() {
  // The mode is also the label of the header's right button, which therefore names the current
  // theme and not the one that a press leads to.
  const [mode, setMode] = useState<ThemeMode>(ThemeMode.LIGHT);
  // The first value has to be a key of `sections`.
  const [shown, setShown] = useState<TabId>('Buttons');
  // The fallback covers an id that is no key of `sections`, which the wide `TabId` type allows.
  // Each tab has a component of its own, so a change of tab unmounts the old section and drops its
  // local state. The ScrollView is keyed by the tab for the same reason: without the key, React
  // would keep it between two scrolling sections and the new one would open at the old offset.
  const Section = sections[shown] ?? ButtonSection;
  return (
    <SafeAreaProvider>
      <GestureHandlerRootView style={globalStyles.fill}>
        <ThemeProvider mode={mode}>
          <MySafeAreaView style={{ backgroundColor: 'white' }}>
            <MyHeader
              title="Components"
              hideLeftComponent
              showTitleIcon={false}
              rightText={mode}
              onRightPress={() => setMode(mode === ThemeMode.LIGHT ? ThemeMode.DARK : ThemeMode.LIGHT)}
            />
            <MyTabView
              filterTags={tabs}
              filterTag={shown}
              onTabPress={setShown}
              isFixed={false}
              initialNumToRender={tabs.length}
              tabSpacing={Spacing.md}
              contentContainerStyle={{ paddingHorizontal: Spacing.sm }}
            />
            {whole.has(Section) ? (
              <Section />
            ) : (
              <ScrollView key={shown}>
                <Section />
                <View style={{ height: Spacing.xxl }} />
              </ScrollView>
            )}
          </MySafeAreaView>
          <ProgressDialog />
          <ModalHost />
          <AlertTimeView />
          <ToastHost />
        </ThemeProvider>
      </GestureHandlerRootView>
    </SafeAreaProvider>
  );
}

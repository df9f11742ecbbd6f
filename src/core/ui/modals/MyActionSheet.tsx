/*
 * Shows a bottom sheet with a list, split over tabs if wanted, and reports what the user picks.
 * The type decides the flow: a menu tap closes the sheet and reports at once, while single and
 * multiple choice keep the picks in useSelection until the bottom button confirms them. press
 * handles taps on rows, and close handles both confirming and dismissing. BaseModalComponent
 * supplies the frame and gets dismiss as its onClose. The header, the list and the footer can each
 * be replaced by the caller's own views.
 */
import { useState } from 'react';
import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryBottomButton } from '../buttons/bottomButtons';
import { MyTouchableOpacity } from '../buttons/touchables';
import { MyCheckbox, TypeCheckBox } from '../controls/MyCheckbox';
import { MyModalHeader } from '../headers/MyHeader';
import { normalize, Spacing } from '../sizes';
import { MyTabTickView } from '../tabs/MyTabTickView';
import type { Tab, TabId } from '../tabs/MyTabView';
import { MyText } from '../text/MyText';
import type { Theme } from '../theme/theme';
import { useCustomTheme } from '../theme/useCustomTheme';
import { BaseModalComponent } from './BaseModalComponent';
import { ModalName } from './modalNames';
import { closeModal } from './modalRegistry';
import { isSelected, MyModalType, startSelection, toggleEntry, type SheetEntry } from './sheetSelection';

export interface MyActionSheetProps<T extends SheetEntry = SheetEntry> {
  visible?: boolean;
  type?: MyModalType;
  datas?: readonly T[];
  /**
   * Takes the place of datas when it has at least one element. An element without a tab gets no
   * place in the tab bar.
   */
  dataTabList?: readonly { tab?: Tab; list?: readonly T[] }[];
  /**
   * Read only when the sheet mounts; a later change doesn't switch the tab.
   */
  tabIdSelected?: TabId;
  itemsSelected?: readonly T[];
  title?: string;
  headerView?: ReactNode;
  hideRightComponent?: boolean;
  /**
   * Replaces the default of dismissing the sheet, so the handler must close it if it should close.
   */
  onRightPress?: () => void;
  /** The label of the bottom button; without it there is no button. */
  buttonName?: string;
  footerView?: ReactNode;
  /**
   * Replaces the tab bar, listHeaderCustomContent and the rows; the header, description and footer
   * stay.
   */
  renderCustomContent?: ReactNode;
  listHeaderCustomContent?: ReactNode;
  description?: ReactNode;
  colorSelected?: string;
  styleItem?: StyleProp<ViewStyle>;
  numberOfLines?: number;
  theme?: Theme;
  /** Menu: called with the tapped entry. Single choice: called on confirm, with the entry and the tab. */
  onPress?: (entry?: T, tab?: Tab) => void;
  /** Single choice: called on each tap. Multiple choice: called on confirm, with whether all are selected. */
  onSelected?: (entries: readonly T[], isAll?: boolean) => void;
  /**
   * Runs on dismissal and on confirming, after closeModal and before onPress or onSelected. A tap
   * on a menu entry doesn't call it.
   */
  onClosed?: () => void;
}

const NO_ENTRIES: never[] = [];
const NO_LIMIT = 0;
const LIST_HEIGHT = normalize(400);
const rowSpace: ViewStyle = { paddingVertical: Spacing.md, paddingHorizontal: Spacing.xs };

/** The selection state. Re-rendering with an equal `itemsSelected` doesn't reset it. */
function useSelection<T extends SheetEntry>(
  list: readonly T[],
  { type = MyModalType.DEFAULT, itemsSelected }: MyActionSheetProps<T>,
) {
  // The key holds only the type and the ids, so a new array with the same ids counts as equal: ids
  // 3 and 7 give [type,[3,7]] each time. The list isn't part of it, so switching tabs keeps the
  // picks.
  const given = JSON.stringify([type, itemsSelected?.map(({ id }) => id ?? null)]);
  const [state, setState] = useState({ given, ...startSelection(list, type, itemsSelected) });
  // Setting state during render makes React run the component again before it renders the
  // children, so ticks from the old itemsSelected never appear on screen. The comparison is what
  // stops this from looping.
  if (state.given !== given) setState({ given, ...startSelection(list, type, itemsSelected) });
  // Stores the current key along with the entries, so the user's picks last until that key
  // changes.
  return { ...state, select: (entries: readonly T[], isAll = false) => setState({ given, entries, isAll }) };
}

interface RowProps<T extends SheetEntry> {
  entry: T;
  sheet: MyActionSheetProps<T>;
  isTicked: boolean;
  onPress: () => void;
}

function MenuRow<T extends SheetEntry>({ entry, sheet, onPress }: RowProps<T>) {
  // Compares by object identity, so itemsSelected must hold the very objects from the list for a
  // menu entry to be coloured.
  const isMarked = sheet.itemsSelected?.includes(entry);
  return (
    <MyTouchableOpacity
      onPress={onPress}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        backgroundColor: isMarked ? (sheet.colorSelected ?? 'white') : 'white',
      }}
    >
      {entry.icon && <View style={{ marginHorizontal: Spacing.xs }}>{entry.icon}</View>}
      <View style={[rowSpace, { flex: 1 }, sheet.styleItem]}>
        <MyText style={[{ textAlign: 'left' }, entry.nameStyle]}>{entry.name}</MyText>
      </View>
      {entry.rightIcon}
    </MyTouchableOpacity>
  );
}

function ChoiceRow<T extends SheetEntry>({ entry, sheet, isTicked, onPress }: RowProps<T>) {
  // styleItem and numberOfLines reach only radio rows; checkbox rows ignore both.
  const isRadio = sheet.type === MyModalType.RADIO;
  return (
    <MyCheckbox
      type={isRadio ? TypeCheckBox.CIRCLE : TypeCheckBox.RECT}
      role={isRadio ? 'radio' : 'checkbox'}
      isChecked={isTicked}
      leftIcon={entry.icon}
      leftText={entry.name}
      leftTextStyle={entry.nameStyle}
      leftComponent={entry.leftComponent}
      numberOfLines={isRadio ? (sheet.numberOfLines ?? 1) : NO_LIMIT}
      theme={sheet.theme}
      onClick={onPress}
      style={[rowSpace, isRadio && sheet.styleItem]}
    />
  );
}

/** The sheet for choosing from a list. Opened by its name, with these props. */
export function MyActionSheet<T extends SheetEntry>(props: MyActionSheetProps<T>) {
  const { type = MyModalType.DEFAULT } = props;
  const dataTabList = props.dataTabList?.length ? props.dataTabList : undefined;
  const { t } = useTranslation();
  const appTheme = useCustomTheme();
  const theme = props.theme ?? appTheme;
  const [tabId, setTabId] = useState(props.tabIdSelected ?? dataTabList?.[0]?.tab?.type);
  // An id that matches no tab falls back to the first element: with tabs A and B, a tabId of C
  // shows A's list.
  const tab = dataTabList?.find(({ tab }) => tab?.type === tabId) ?? dataTabList?.[0];
  const list = (dataTabList ? tab?.list : props.datas) ?? (NO_ENTRIES as readonly T[]);
  const selection = useSelection(list, props);

  // Dismissing drops the picks and reports nothing beyond onClosed. Confirming a single choice
  // with nothing picked calls onPress with undefined as the entry. In a menu the bottom button
  // counts as a dismissal, since there is no pick to confirm.
  const close = (isDismissal: boolean) => {
    closeModal(ModalName.MY_ACTION_SHEET);
    props.onClosed?.();
    if (isDismissal) selection.select([]);
    else if (type === MyModalType.CHECKBOX) props.onSelected?.(selection.entries, selection.isAll);
    else props.onPress?.(selection.entries[0], tab?.tab);
  };
  const dismiss = () => close(true);

  const press = (entry: T) => {
    if (type === MyModalType.DEFAULT) {
      closeModal(ModalName.MY_ACTION_SHEET);
      return props.onPress?.(entry);
    }
    if (type === MyModalType.CHECKBOX) {
      // Multiple choice only updates the state here; onSelected waits until close confirms.
      const { entries, isAll } = toggleEntry(list, selection, entry);
      return selection.select(entries, isAll);
    }
    props.onSelected?.([entry]);
    // onSelected has fired even if the entry was already ticked, but the state changes only for a
    // new one. A second tap therefore never unticks a radio row.
    if (!isSelected(selection.entries, entry)) selection.select([entry]);
  };

  const Row = type === MyModalType.DEFAULT ? MenuRow<T> : ChoiceRow<T>;
  const rows = list.map((entry, index) => (
    <Row
      key={entry.id ?? entry.name ?? index}
      entry={entry}
      sheet={{ ...props, theme }}
      isTicked={isSelected(selection.entries, entry)}
      onPress={() => press(entry)}
    />
  ));
  const tabs = dataTabList?.flatMap(({ tab }) => tab ?? []) ?? [];
  const content = props.renderCustomContent ?? (
    <View
      role={type === MyModalType.RADIO ? 'radiogroup' : undefined}
      style={{
        flexShrink: 1,
        maxHeight: LIST_HEIGHT,
        marginTop: Spacing.xxxs,
        paddingHorizontal: dataTabList ? 0 : Spacing.xs,
      }}
    >
      {!dataTabList && props.listHeaderCustomContent}
      {tabs.length > 0 && (
        <MyTabTickView
          filterTags={tabs}
          filterTag={tab?.tab?.type}
          marginHorizontal={Spacing.md}
          onTabPress={setTabId}
        />
      )}
      <ScrollView
        keyboardShouldPersistTaps="always"
        contentContainerStyle={dataTabList && { paddingHorizontal: Spacing.xs }}
      >
        {rows}
      </ScrollView>
    </View>
  );

  return (
    <BaseModalComponent
      visible={props.visible}
      onClose={dismiss}
      label={props.title || t('title_app_modal_optional')}
      componentContent={
        <>
          {props.headerView ??
            (props.title ? (
              <MyModalHeader
                title={props.title}
                needShortenTitle={false}
                hideRightComponent={props.hideRightComponent}
                onRightPress={props.onRightPress ?? dismiss}
              />
            ) : null)}
          {content}
          {props.description}
        </>
      }
      componentFooter={
        props.footerView ??
        (props.buttonName ? (
          <MyPrimaryBottomButton
            title={props.buttonName}
            color={theme.color.primary}
            titleColor={theme.color.primaryContrast}
            onPress={() => close(type === MyModalType.DEFAULT)}
          />
        ) : null)
      }
    />
  );
}

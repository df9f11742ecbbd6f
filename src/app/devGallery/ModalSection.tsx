/*
 * Collects alerts, sheets, input dialogs and notices in four records, and turns each record into a
 * group of buttons. The values are functions, so nothing opens until a press, and menus that come
 * from a function are built anew for each opening. Answers come back through `tell` and appear as
 * a toast. Nothing is kept in React state, as the dialogs are shown by hosts outside this section.
 */
import { ModalName } from '@/core/ui/modals/modalNames';
import { openActionSheet, openModal } from '@/core/ui/modals/modalRegistry';
import { MyModalType } from '@/core/ui/modals/sheetSelection';
import {
  hideLoading,
  showAlertDialog,
  showAlertTimeView,
  showDevelopingAlert,
  showLoading,
  showMyAlert,
  showToast,
} from '@/core/utils/feedback';
import { DEFAULT_ALL_ID } from '@/core/utils/globalVariable';
import { markup } from '@/core/utils/markup';
import { getAvatarActionList, getMyUserMenuList, getUserMenuList } from '@/features/friends/functions/personMenus';
import { Openers, tell } from './Example';

const places = ['Seoul', 'Busan', 'Incheon', 'Daegu', 'Daejeon', 'Gwangju', 'Ulsan', 'Suwon'];
/**
 * The ids are the positions 0 to 7, from Seoul to Suwon, so `entries[2]` is Incheon with the id 2.
 */
const entries = places.map((name, id) => ({ id, name }));
/**
 * A ninth row with a reserved id stands in front of the cities; the checkbox sheet is the one that
 * uses it.
 */
const withAll = [{ id: DEFAULT_ALL_ID, name: 'All' }, ...entries];

/**
 * Shared by several alerts, which spread it and override one setting each, so the difference
 * between them is that setting alone. `as const` keeps the style a literal type instead of any
 * string. The first button has no handler, so only the second one reports through `tell`.
 */
const confirm = {
  title: 'Leave the group?',
  markup: markup`The messages of <b>Hiking club</b> will no longer reach you.`,
  buttons: [
    { text: 'Cancel', style: 'cancel' as const },
    { text: 'Leave', onPress: () => tell('left') },
  ],
};

/**
 * The alert that goes by itself has an empty button list together with `autoHide`, so it needs no
 * answer. The last entry is passed without a wrapper, which works because `Openers` calls it with
 * no arguments.
 */
const alerts = {
  Alert: () => showAlertDialog(confirm),
  'Alert with one button': () => showAlertDialog({ message: 'The post has been deleted.' }),
  'Alert with small buttons': () => showAlertDialog({ ...confirm, isLargeButton: false }),
  'Alert that must be answered': () => showAlertDialog({ ...confirm, options: { cancelable: false } }),
  'Alert that goes by itself': () =>
    showMyAlert({ iconType: 'SUCCESS', title: 'Saved', options: { autoHide: true }, buttons: [] }),
  Warning: () => showMyAlert({ iconType: 'WARNING', title: 'No space is left', message: 'Delete some files first.' }),
  'Feature under development': showDevelopingAlert,
};

/**
 * The variants differ by `type` and by where the rows come from. A plain menu leaves the type out,
 * while the radio and checkbox sheets set it and name their confirm button. With tabs,
 * `dataTabList` takes the place of `datas` and splits the cities in two: `slice(0, 4)` holds Seoul
 * to Daegu and `slice(4)` Daejeon to Suwon, with no city in both.
 */
const sheets = {
  Menu: () =>
    openModal(ModalName.MY_ACTION_SHEET, {
      title: 'A title that is much too long for the head of a sheet',
      datas: entries.slice(0, 4),
      onPress: tell,
    }),
  'For a profile picture': () => openActionSheet({ datas: getAvatarActionList(), onPress: tell }),
  'About somebody': () => openActionSheet({ datas: getUserMenuList(), onPress: tell }),
  'About others': () => openActionSheet({ datas: getMyUserMenuList(), onPress: tell }),
  'One of several': () =>
    openModal(ModalName.MY_ACTION_SHEET, {
      type: MyModalType.RADIO,
      title: 'City',
      datas: entries,
      itemsSelected: [entries[2]],
      onPress: tell,
      buttonName: 'Choose',
    }),
  'Some of several': () =>
    openModal(ModalName.MY_ACTION_SHEET, {
      type: MyModalType.CHECKBOX,
      title: 'Cities',
      datas: withAll,
      // Reduces the chosen rows to their names to keep the toast short: with Seoul and Busan
      // chosen and the flag false, it reads `[["Seoul","Busan"],false]`.
      onSelected: (chosen: typeof entries, isAll: boolean) =>
        tell(
          chosen.map(({ name }) => name),
          isAll,
        ),
      buttonName: 'Filter',
    }),
  'Sheet with tabs': () =>
    openModal(ModalName.MY_ACTION_SHEET, {
      type: MyModalType.RADIO,
      title: 'Place',
      dataTabList: [
        { tab: { type: 1, name: 'North' }, list: entries.slice(0, 4) },
        { tab: { type: 2, name: 'South' }, list: entries.slice(4) },
      ],
      buttonName: 'Choose',
    }),
  // The wheel takes rows with a `title` and a start position instead of an id; position 2 is
  // Incheon.
  Wheel: () =>
    openModal(ModalName.WHEEL_PICKER, { data: places.map(title => ({ title })), selectedIndex: 2, onApply: tell }),
};

/**
 * The stepper is given a default of 5 and a maximum of 3, which shows the case of a start value
 * above the limit.
 */
const questions = {
  Text: () =>
    openModal(ModalName.MY_INPUT_MODAL, {
      title: 'Name of the album',
      text: 'Summer',
      isShowCount: true,
      maxCount: 40,
      onConfirm: tell,
    }),
  'Text beside its label': () =>
    openModal(ModalName.MY_INPUT_MODAL, {
      title: 'Rename',
      description: 'Only you see this name.',
      label: 'Name',
      hint: 'Ann',
      isHorizontal: true,
      onConfirm: tell,
    }),
  // The start value is passed as text, even though the dialog asks for a number.
  Number: () =>
    openModal(ModalName.MY_INPUT_MODAL, {
      title: 'How many?',
      isNumber: true,
      text: '1234',
      prefix: '₩',
      onConfirm: tell,
    }),
  'Number by steps': () =>
    openModal(ModalName.NUMBER_STEPPER_INPUT_MODAL, {
      heading: 'Guests',
      subHeading: 'Up to three',
      defaultValue: 5,
      maxValue: 3,
      onSubmit: tell,
    }),
};

const notices = {
  'Success toast': () => showToast({ type: 'success', title: 'Payment received', desc: '12,000 points' }),
  'Error toast': () =>
    showToast({ type: 'error', title: 'The file is too large to be sent. Choose one of at most 100 MB.' }),
  'Timed banner': () => showAlertTimeView('More than 30 pictures are sent as an album'),
  // The loading overlay has no button in this example that would end it, so opening it also has to
  // arrange its end.
  Loading: () => {
    showLoading();
    // Takes the overlay down after a second and a half. The timer doesn't belong to a component,
    // so it still fires when the tab has been changed in the meantime.
    setTimeout(hideLoading, 1500);
  },
};

export const ModalSection = () => (
  <>
    <Openers name="Alerts" of={alerts} />
    <Openers name="Sheets" of={sheets} />
    <Openers name="Questions" of={questions} />
    <Openers name="Notices" of={notices} />
  </>
);

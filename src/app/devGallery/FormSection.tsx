/*
 * Shows the parts that forms are made of: save buttons in headers, section rows, setting rows,
 * photo and date fields, and dialogs. Most of it is fixed props that put a component in one state
 * each, such as required, disabled or in error. Only the photo selector is live, with its list
 * kept in `Fields`. The dialogs open by name through the modal registry and hand their results to
 * `tell`, which shows them in a toast.
 */
import Cake from 'lucide-react-native/icons/cake';
import Send from 'lucide-react-native/icons/send';
import { useState } from 'react';
import { View } from 'react-native';
import { MyCalendarPickerForm, SettingCalendarType } from '@/core/ui/forms/MyCalendarPickerForm';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MyHeaderButtonSave } from '@/core/ui/headers/MyHeaderButtonSave';
import { MyImagesSelector } from '@/core/ui/media/MyImagesSelector';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { MySection } from '@/core/ui/rows/MySection';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { DatePickerType } from '@/core/utils/datePickerType';
import { Example, Openers, tell } from './Example';
import { samplePicture } from './samplePicture';

/**
 * Each value is a function, so its props, sample pictures and elements are made when the button is
 * pressed and not when the module loads. The keys become the button titles. `tell` is passed as
 * the callback itself, so the toast shows exactly the arguments that a dialog hands over, which is
 * the quickest way to see the shape of its answer.
 */
const dialogs: Record<string, () => void> = {
  'Two texts': () =>
    openModal(ModalName.MY_DOUBLE_INPUT_MODAL, {
      title: 'Name of the place',
      description: 'In your language and in the language of the country',
      firstHint: 'Yours',
      secondHint: 'Theirs',
      onConfirm: tell,
    }),
  'Two numbers': () =>
    openModal(ModalName.MY_DOUBLE_INPUT_MODAL, {
      title: 'Price',
      isNumber: true,
      isHorizontal: true,
      firstText: 10,
      secondText: 20,
      firstPrefix: '$',
      secondPrefix: '$',
      maxNumber: 100,
      divideComponent: <MyTextSm>to</MyTextSm>,
      onConfirm: tell,
    }),
  'Text over the screen': () =>
    openModal(ModalName.TEXT_POPUP, { hint: 'Text input', isMultipleLine: true, maxCount: 300, onConfirm: tell }),
  'Picture with one button': () =>
    openModal(ModalName.PRIMARY_POPUP, {
      source: samplePicture('#E6DEF8'),
      width: normalize(300),
      height: normalize(380),
      buttonTitle: 'Have a look',
      onPress: tell,
    }),
  'Success that goes by itself': () =>
    openModal(ModalName.MY_CUSTOM_SUCCESS, { content: 'Shared successfully', callback: tell }),
};

/**
 * Each entry is used three times: as the layout of a picker, as its React key and as the index
 * into `SettingCalendarType` that gives the label. The entries must therefore differ from each
 * other, and the lookup has to yield a name that can be shown.
 */
const layouts = [
  SettingCalendarType.Line,
  SettingCalendarType.TwoLine,
  SettingCalendarType.SecondaryButton,
  SettingCalendarType.TextButton,
  SettingCalendarType.FilterAdminBooking,
  SettingCalendarType.FilterAdminBill,
];

/**
 * The position serves as the id, so the four items have the ids 0 to 3. The one with id 1, the
 * second, is typed as a video while its address is still a sample picture; this puts both kinds of
 * item into one list.
 */
const photos = ['#CEEBFE', '#FFE68C', '#CCEBE3', '#F9D5D4'].map((color, id) => ({
  id,
  uri: samplePicture(color),
  type: id === 1 ? 'video/mp4' : 'image/png',
}));

/**
 * Holds the only state of the form examples. Being a component of its own, it can change its
 * photos without rendering the headers, rows and dialogs around it again.
 */
function Fields() {
  // Starts from the shared `photos`, and each change replaces the list in state instead of
  // altering that constant. The second selector reads `photos` directly, so it keeps showing all
  // four items whatever is done in the first. The readonly type lets the setter also take a list
  // that must not be altered.
  const [items, setItems] = useState<readonly { id: number; uri: string; type: string }[]>(photos);
  // The pickers made from `layouts` differ only in layout and label, so that they can be compared
  // side by side. The two after them leave out the layout and show the states without a value and
  // disabled.
  return (
    <>
      <Example name="Photos">
        <View style={{ paddingHorizontal: Spacing.md, gap: Spacing.sm }}>
          <MyImagesSelector label="Photos" isRequired items={items} onDataChanged={setItems} />
          <MyImagesSelector label="To look at" items={photos} canEdit={false} />
        </View>
      </Example>
      <Example name="Days and times">
        <View style={{ paddingHorizontal: Spacing.md, gap: Spacing.xs }}>
          {layouts.map(settingType => (
            <MyCalendarPickerForm
              key={settingType}
              settingType={settingType}
              mode={DatePickerType.calendar}
              label={SettingCalendarType[settingType]}
              value="2024-03-05"
              style={{ marginHorizontal: 0 }}
            />
          ))}
          <MyCalendarPickerForm label="None" placeholder="Choose a day" isRequired />
          <MyCalendarPickerForm label="Disabled" value="2024-03-05 18:30" isDisable />
        </View>
      </Example>
    </>
  );
}

/** Rows, fields and dialogs of forms. */
export const FormSection = () => (
  <>
    <Example name="Save in a header">
      <MyHeader title="Post" rightCustomComponent={<MyHeaderButtonSave />} rightLabel="Save" />
      <MyHeader title="Post" rightCustomComponent={<MyHeaderButtonSave icon={Send} title="Send" />} />
      <MyHeader title="Post" rightCustomComponent={<MyHeaderButtonSave icon={Send} title="Send" isDisabled />} />
    </Example>
    <Example name="Sections">
      <MySection primaryText="Only a title" />
      <MySection
        primaryText="Messages"
        secondaryText="Sound 2"
        hideSecondaryComponent={false}
        badge={100}
        onPress={() => tell('Messages')}
      />
      <MySection
        primaryText="A long title that is cut so that its badge stays in view"
        badge={3}
        leftIcon={<Cake size={normalize(20)} color="#0A0A0A" />}
        isRequired
      />
    </Example>
    <Example name="Settings">
      <MySettingTwoLines label="Language" isRequired value="English" rotate={90} onPress={() => tell('Language')} />
      <MySettingTwoLines
        label="Birthday"
        placeholder="Choose a day"
        leftIcon={<Cake size={normalize(20)} color="#0A0A0A" />}
      />
      <MySettingTwoLines label="Not to be changed" value="Seoul" isDisable />
      <MySettingTwoLines label="Place" value="Atlantis" errorMessage="This place is not known" />
    </Example>
    <Fields />
    <Openers name="Dialogs" of={dialogs} />
  </>
);

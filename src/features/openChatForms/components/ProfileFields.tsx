/*
 * Edits two fields of the owner's form that depend on each other, `allow_anonymous_account` and
 * `profile_id`. The switch sets both, since a room without anonymity leaves only the default
 * profile to choose. A row writes its id to the form, and `profiles.chosen` decides which row is
 * marked. New profiles are made on another screen, which gets `fetchList` as its callback so that
 * the list here can be renewed.
 */
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { AnonymousProfile } from '@/core/network/answers/anonymousProfiles';
import { MyButtonPrimaryLight } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import type { ProfileChoice } from '../hooks/useProfileChoice';
import { SwitchRow, type FormProps } from './formParts';

interface ProfileRowProps {
  profile: AnonymousProfile;
  isChosen: boolean;
  onChoose: () => void;
}

/** A tap on an anonymous profile opens its editor; only its check box chooses it. */
function ProfileRow({ profile, isChosen, onChoose }: ProfileRowProps) {
  const { t } = useTranslation();
  const edit = () => navigate(ScreenConstant.ANONYMOUS_PROFILE_DEFAULT_SECREEN, { profile });
  // The default profile has no editor here, so a tap on its row chooses it, just as its check box
  // does. The box has the role of a radio button because one profile at most is marked.
  return (
    <View style={styles.row}>
      <MyTouchableOpacity onPress={profile.is_default ? onChoose : edit} style={styles.person}>
        <MyAvatar source={getImageUrl(profile.avatar)} />
        <View style={styles.texts}>
          <MyTextMediumSm autolink={false} numberOfLines={1}>
            {profile.name}
          </MyTextMediumSm>
          {profile.is_default ? (
            <MyTextXsGray numberOfLines={1}>{t('title_create_open_chat_profile_default')}</MyTextXsGray>
          ) : null}
        </View>
      </MyTouchableOpacity>
      <MyCheckbox
        role="radio"
        aria-label={profile.name ?? undefined}
        type={TypeCheckBox.CIRCLE}
        isChecked={isChosen}
        onClick={onChoose}
      />
    </View>
  );
}

/** Whether members may be anonymous, and under which profile the person takes part. */
export function ProfileFields({ form, label, profiles }: FormProps & { label: string; profiles: ProfileChoice }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const isAllowed = form.values.allow_anonymous_account;
  // With a default and two anonymous profiles, three rows are offered while the switch is on and
  // one while it is off. Undefined until the profiles are loaded, and then no row is drawn.
  const offered = profiles.profileList?.filter(({ is_default }) => isAllowed || is_default);
  // Starts with the form's own profile, so that switching on has an id to return to even if
  // nothing was switched off before.
  const [chosenBefore, setChosenBefore] = useState(form.values.profile_id);

  /** Whoever switches it off and on again stays as anonymous as before. */
  function allow(isOn: boolean) {
    form.change('allow_anonymous_account')(isOn);
    // Remembers the choice that the next line replaces. With profile `b` chosen, switching off
    // keeps `b` here and selects the default one; switching on selects `b` again. Skipped when
    // switching on, as the default profile would otherwise overwrite `b`.
    if (!isOn) setChosenBefore(form.values.profile_id);
    // If no default profile is known yet, switching off leaves an empty id in the form.
    form.change('profile_id')(isOn ? chosenBefore : (profiles.defaultProfile?.id ?? ''));
  }

  // `isChosen` compares objects and not ids, so `profiles.chosen` has to be an element of this
  // same `profileList`; a copy with the same id would leave every row unmarked.
  return (
    <>
      <SwitchRow label={label} isOn={isAllowed} onToggle={allow} />
      <View style={styles.list}>
        {offered?.map(profile => (
          <ProfileRow
            key={profile.id}
            profile={profile}
            isChosen={profile === profiles.chosen}
            onChoose={() => form.change('profile_id')(profile.id)}
          />
        ))}
      </View>
      {isAllowed && (
        <MyButtonPrimaryLight
          onPress={() => navigate(ScreenConstant.CREATE_ANONYMOUS_PROFILE_SCREEN, { callback: profiles.fetchList })}
        >
          <Plus size={normalize(18)} color={color.text[80]} />
          <MyTextMediumSm style={styles.add}>{t('btn_create_open_chat_used_anonymous_account_other')}</MyTextMediumSm>
        </MyButtonPrimaryLight>
      )}
    </>
  );
}

/**
 * `person` and `texts` both take the free width, so a long name is cut off before the check box
 * and doesn't push it out of the row.
 */
const styles = StyleSheet.create({
  list: { marginTop: Spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.md, paddingHorizontal: Spacing.md },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, paddingVertical: Spacing.xs },
  texts: { flex: 1 },
  add: { marginStart: Spacing.xxs },
});

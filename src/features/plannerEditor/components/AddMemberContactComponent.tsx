import { useState } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { globalStyles } from '@/core/ui/globalStyles';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { SearchMemberByContactsComponent } from '@/features/friends/components/SearchMemberByContactsComponent';

/** The phone's contacts, to add as friends or to invite. Only friends can be chosen as watchers. */
export function AddMemberContactComponent() {
  const { t } = useTranslation();
  const [text, setText] = useState('');
  return (
    <View style={globalStyles.fill}>
      <MySearch placeholder={t('hint_add_member_to_task_contact_tab_search')} onTextChange={setText} />
      <SearchMemberByContactsComponent textSearch={text} needShowLabel={false} />
    </View>
  );
}

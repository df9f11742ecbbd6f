import { View } from 'react-native';
import type { PlannerWatcher } from '@/core/network/answers/planner';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getImageUrl } from '@/core/utils/files/mediaRecords';

const SIZE = normalize(28);
const OVERLAP = normalize(15);

/** The members of an item as overlapping avatars. */
export function VereriziMemberList({ watchers }: { watchers?: readonly PlannerWatcher[] | null }) {
  const { color } = useTheme();
  if (!watchers?.length) return null;
  return (
    <View style={{ flexDirection: 'row', marginLeft: -normalize(7) }}>
      {watchers.map(({ user }, position) => (
        <MyAvatar
          // oxlint-disable-next-line react/no-array-index-key -- a back-end may list a person twice
          key={`${user?.id} ${position}`}
          rounded
          size={SIZE}
          source={getImageUrl(user?.avatar)}
          borderColor={color.interface[0]}
          style={position > 0 && { marginLeft: -OVERLAP }}
        />
      ))}
    </View>
  );
}

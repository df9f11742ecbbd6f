import { getPhotoUrl } from '@/core/utils/files/mediaUrls';

/** The address of a person's picture; empty if they have none. */
export const getUserAvatar = (user: { avatar?: string | null } | null | undefined) => getPhotoUrl(user?.avatar);

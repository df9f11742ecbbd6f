import { normalize } from '@/core/ui/sizes';

export const CONTACT_ITEM_HEIGHT = normalize(70);

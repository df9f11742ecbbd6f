/** What must not compile. Only the type check reads this file. */
import { navigate, push, replace, replaceWith } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';

/** The app reaches every screen, so this brings all declared parameters, props and payloads into the check of tests. */
export type WholeApp = typeof import('@/app/App');

navigate(ScreenConstant.CHAT, { groupId: '7' });
navigate(ScreenConstant.SETTING);
// @ts-expect-error the required parameters are left out
navigate(ScreenConstant.CHAT);
// @ts-expect-error a wrong type
push(ScreenConstant.CHAT, { groupId: 7 });
// @ts-expect-error a misspelt name
replace(ScreenConstant.CHAT, { groupId: '7', focusMesage: 3 });
// @ts-expect-error a parameter for a screen that takes none
navigate(ScreenConstant.SETTING, { groupId: '7' });
// @ts-expect-error a wrong type, for a screen that replaces itself
replaceWith(ScreenConstant.CHAT, { groupId: 7 });

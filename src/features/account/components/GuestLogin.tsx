import { InsetsView } from '@/core/ui/layout/containers';
import { LoginComponent } from './LoginComponent';

/** What the More tab shows to somebody who isn't signed in. */
export const GuestLogin = () => (
  <>
    <InsetsView />
    <LoginComponent isShowClose={false} />
  </>
);

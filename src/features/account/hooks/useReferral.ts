import { useEffect, useState } from 'react';
import { longLinkOf } from '@/core/network/shortLinks';
import { deepLinks } from '@/core/platform/deepLinks';
import { readReferral, type Referral } from '../functions/referral';

/** What the last referral link says that was opened before or while the screen is shown. */
export function useReferral(): Referral {
  const [referral, setReferral] = useState<Referral>({});

  useEffect(() => {
    const handleLink = async (url = '') => {
      const found = readReferral(await longLinkOf(url));
      if (found) setReferral(found);
    };
    void deepLinks.latest().then(parameters => handleLink(parameters?.url));
    return deepLinks.onOpen(({ error, parameters }) => {
      // Other links come through the same service, marked like this.
      if (!error && !('+non_branch_link' in parameters)) void handleLink(parameters.url);
    });
  }, []);

  return referral;
}

import { personByKey } from './people';

/** All demo people have this password. They live only in a database that was made for trying the app out. */
export const demoPassword = 'Sunday-Soup7!';

/** Two people to sign in as, who know each other. */
export const demoSignIns = ['emma', 'minji'].map(key => {
  const { id, name, phone, language } = personByKey(key);
  return { uid: id, name, phone: `+${phone}`, password: demoPassword, language };
});

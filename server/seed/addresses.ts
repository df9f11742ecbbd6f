import type { Backend } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { personByKey } from './people';

const HOME = '101';

const home = {
  full_name: 'Emma Clarke',
  phone_number: `+${personByKey('emma').phone}`,
  name: 'Wattle Street, Brunswick, Melbourne',
  detail_address: '12, blue door',
  latitude: -37.7662,
  longitude: 144.9612,
  note: { deliverType: 'OTHER', note: 'Please ring twice, the bell is shy.', needPassCode: false },
};

const work = {
  full_name: 'Emma Clarke',
  phone_number: `+${personByKey('emma').phone}`,
  name: 'Lygon Street, Carlton, Melbourne',
  detail_address: 'Second floor',
  latitude: -37.7983,
  longitude: 144.9671,
  note: { deliverType: 'SECURITY_ROOM', needPassCode: true, passCode: '#4711' },
};

const homes = {
  emma: { name: 'Brunswick, Victoria, Australia', detail_address: '12 Wattle Street' },
  minji: { name: '대한민국 서울특별시 마포구', detail_address: '연남동 227-15, 2층' },
  linh: { name: 'Hải Châu, Đà Nẵng, Việt Nam', detail_address: '64 Bạch Đằng' },
};

/** Where people live, and where Emma has parcels sent. */
export function plantAddresses({ db }: Backend): void {
  for (const [key, place] of Object.entries(homes)) {
    const { id, latitude, longitude } = personByKey(key);
    db.update('people', { address: asJson({ ...place, latitude, longitude }) }, 'id = ?', id);
  }
  const person_id = personByKey('emma').id;
  for (const [id, fields] of Object.entries({ [HOME]: home, '102': work })) {
    db.put('shipping_addresses', { id, person_id, is_default: id === HOME, fields: asJson(fields) });
  }
}

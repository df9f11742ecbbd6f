import { openStore } from '../keyValue';
import type { Secrets } from './types';

export const secrets: Secrets = { ...openStore('Secrets'), protection: 'open' };

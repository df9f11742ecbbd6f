import { store } from '@/core/store/store';
import { findArea } from '../functions/categories';
import { findRole } from '../functions/roles';

/** The category in which a business is shown, as `findArea` chooses it. In components, read the store with a selector. */
export const getArea = (codes?: readonly string[] | null, type?: string | null) =>
  findArea(store.getState().business.businessCategories, codes, type);

export const getAreaDisplay = (codes?: readonly string[] | null, type?: string | null) =>
  getArea(codes, type)?.name ?? '';

export const getAreaIcon = (codes?: readonly string[] | null, type?: string | null) =>
  getArea(codes, type)?.avatar_active ?? '';

/** The name that the owner has given a role. */
export const getRoleNameDisplay = (businessId: string, key?: string | null) =>
  findRole(store.getState().business.roles[businessId], key)?.name;

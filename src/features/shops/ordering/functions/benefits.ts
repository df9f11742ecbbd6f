import type { OrderPreview } from '@/core/network/answers/orders';
import { sumPrices } from '@/core/utils/money';
import { getInt, isEmpty } from '@/core/utils/values';
import { BenefitDuration } from '@/features/shops/business/constants/benefits';
import { PreviewAction } from '../constants/orderRequests';
import { getMenuOriginPrice } from './menuSelection';

/** Some of those who share a benefit. With `is_static`, `money` is fixed for them. */
interface BenefitGroup {
  count?: number | string;
  is_static?: boolean;
  money?: number;
}

export interface BenefitMember {
  id?: string;
  /** What is left of the member's own benefit. */
  remaining_benefit_amount?: number;
  is_static?: boolean;
  money?: number;
}

/** Who pays how much of an order with a benefit. */
export interface BenefitSplit {
  /** Only shown. */
  benefit?: unknown;
  total_benefit?: unknown;
  customer?: BenefitGroup;
  anonymous?: BenefitGroup;
  members?: BenefitMember[] | null;
}

export interface Benefit {
  is_limited?: boolean;
  limit_count?: number;
  duration?: string;
}

export const mapBenefitMemberData = <Member extends object>(member: Member, benefit?: Benefit | null) => ({
  ...member,
  ...benefit,
  isSelected: !isEmpty(benefit),
});

/** Without a list of members, the person who orders is one. */
export const getTotalPersonBenefit = (split?: BenefitSplit | null): number =>
  (split?.members ? split.members.length : 1) + getInt(split?.customer?.count) + getInt(split?.anonymous?.count);

const fixedAmount = (group?: BenefitGroup | BenefitMember | null) => (group?.is_static ? (group.money ?? 0) : 0);

const leftOf = (total: number, taken: readonly number[]) => sumPrices([total, ...taken.map(amount => -amount)]);

interface Edited {
  /** Absent while one of the groups is edited. */
  benefitMember?: BenefitMember;
  isCustomer?: boolean;
  previewData?: (OrderPreview & { benefit_data?: BenefitSplit | null }) | null;
  action?: string;
  maxValueEstimate?: number;
}

/** The highest amount for whoever is edited. It is below 0 if the others' fixed amounts exceed the total. */
export function getMaxValueWhenEditBenefit({
  benefitMember,
  isCustomer,
  previewData,
  action,
  maxValueEstimate = 0,
}: Edited): number {
  const { customer, anonymous, members } = previewData?.benefit_data ?? {};
  const total = previewData?.total_price_for_benefit ?? 0;
  const others = (members ?? []).filter(({ id }) => !benefitMember || id !== benefitMember.id);
  const ofMembers = others.map(fixedAmount);
  if (!benefitMember) {
    return Math.min(leftOf(total, [...ofMembers, fixedAmount(isCustomer ? anonymous : customer)]), maxValueEstimate);
  }
  const left = leftOf(total, [...ofMembers, fixedAmount(customer), fixedAmount(anonymous)]);
  const limits = [left, benefitMember.remaining_benefit_amount ?? 0];
  if (action === PreviewAction.BENEFIT) limits.push(getMenuOriginPrice(previewData));
  return Math.min(...limits);
}

const periods = new Map<unknown, string>([
  [BenefitDuration.EVERY_DAY, 'D'],
  [BenefitDuration.EVERY_MONTH, 'M'],
  [BenefitDuration.EVERY_YEAR, 'Y'],
]);

/** "(3/M)": three times a month. */
export function getBenefitLimitDescription(benefit?: Benefit | null): string {
  if (!benefit) return '';
  const count = String((benefit.is_limited ? benefit.limit_count : undefined) ?? '∞');
  const period = periods.get(benefit.duration) ?? '∞';
  return count === period ? '(∞)' : `(${count}/${period})`;
}

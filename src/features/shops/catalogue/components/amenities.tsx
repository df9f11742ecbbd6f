/*
 * Maps amenity codes to icons and names, for businesses and for products. There are two sources:
 * `drawings`, which holds the icons an owner can pick from, and `builtIn`, which holds the
 * amenities the app offers with a translated name. getUtilitiesSuggestion and getUtilitiesDefault
 * turn these into choices for a picker. getUtilityList goes the other way: it takes amenities that
 * were saved and lets lookOf find the drawing for each, by is_default first and by code after
 * that.
 */
import type { LucideIcon } from 'lucide-react-native';
import Accessibility from 'lucide-react-native/icons/accessibility';
import AirVent from 'lucide-react-native/icons/air-vent';
import Armchair from 'lucide-react-native/icons/armchair';
import Baby from 'lucide-react-native/icons/baby';
import Bath from 'lucide-react-native/icons/bath';
import BedDouble from 'lucide-react-native/icons/bed-double';
import Beer from 'lucide-react-native/icons/beer';
import Blocks from 'lucide-react-native/icons/blocks';
import CakeSlice from 'lucide-react-native/icons/cake-slice';
import CalendarX2 from 'lucide-react-native/icons/calendar-x-2';
import Camera from 'lucide-react-native/icons/camera';
import Car from 'lucide-react-native/icons/car';
import ChefHat from 'lucide-react-native/icons/chef-hat';
import CigaretteOff from 'lucide-react-native/icons/cigarette-off';
import Coffee from 'lucide-react-native/icons/coffee';
import Cookie from 'lucide-react-native/icons/cookie';
import Croissant from 'lucide-react-native/icons/croissant';
import CupSoda from 'lucide-react-native/icons/cup-soda';
import DoorClosed from 'lucide-react-native/icons/door-closed';
import Droplets from 'lucide-react-native/icons/droplets';
import Dumbbell from 'lucide-react-native/icons/dumbbell';
import EggFried from 'lucide-react-native/icons/egg-fried';
import Fan from 'lucide-react-native/icons/fan';
import FlameKindling from 'lucide-react-native/icons/flame-kindling';
import Gamepad2 from 'lucide-react-native/icons/gamepad-2';
import GlassWater from 'lucide-react-native/icons/glass-water';
import Heater from 'lucide-react-native/icons/heater';
import IceCreamCone from 'lucide-react-native/icons/ice-cream-cone';
import LockKeyhole from 'lucide-react-native/icons/lock-keyhole';
import MicVocal from 'lucide-react-native/icons/mic-vocal';
import Microwave from 'lucide-react-native/icons/microwave';
import Music from 'lucide-react-native/icons/music';
import PawPrint from 'lucide-react-native/icons/paw-print';
import Pizza from 'lucide-react-native/icons/pizza';
import PlugZap from 'lucide-react-native/icons/plug-zap';
import Printer from 'lucide-react-native/icons/printer';
import Projector from 'lucide-react-native/icons/projector';
import Refrigerator from 'lucide-react-native/icons/refrigerator';
import Salad from 'lucide-react-native/icons/salad';
import ShowerHead from 'lucide-react-native/icons/shower-head';
import Soup from 'lucide-react-native/icons/soup';
import Toilet from 'lucide-react-native/icons/toilet';
import Trees from 'lucide-react-native/icons/trees';
import Truck from 'lucide-react-native/icons/truck';
import Tv from 'lucide-react-native/icons/tv';
import Utensils from 'lucide-react-native/icons/utensils';
import WashingMachine from 'lucide-react-native/icons/washing-machine';
import WavesLadder from 'lucide-react-native/icons/waves-ladder';
import Wifi from 'lucide-react-native/icons/wifi';
import Wine from 'lucide-react-native/icons/wine';
import type { ReactElement } from 'react';
import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import type { UtilityModel } from '@/core/network/answers/products';
import { normalize } from '@/core/ui/sizes';
import { BusinessUtilities } from '@/features/shops/business/constants/amenities';
import { ProductUtilities } from '../constants/products';

/** What an owner can choose from for an amenity of their own. The server keeps only the code. */
const drawings: Record<string, LucideIcon> = {
  0: Wifi,
  1: Tv,
  2: AirVent,
  3: Heater,
  4: Fan,
  5: Refrigerator,
  6: Microwave,
  7: WashingMachine,
  8: ShowerHead,
  9: WavesLadder,
  10: Dumbbell,
  11: FlameKindling,
  12: Utensils,
  13: ChefHat,
  14: Coffee,
  15: Wine,
  16: Beer,
  17: Croissant,
  18: IceCreamCone,
  19: CakeSlice,
  20: Salad,
  21: Soup,
  22: Pizza,
  23: EggFried,
  24: CupSoda,
  25: Music,
  26: MicVocal,
  27: Gamepad2,
  28: Projector,
  29: PlugZap,
  30: Printer,
  31: LockKeyhole,
  32: CigaretteOff,
  33: Accessibility,
  34: Trees,
  35: Camera,
  100: Droplets,
  103: Cookie,
  104: BedDouble,
  105: Bath,
  200: Car,
  201: DoorClosed,
  202: Baby,
  203: GlassWater,
  204: PawPrint,
  205: Armchair,
  206: Toilet,
  207: Blocks,
  208: Truck,
};
/**
 * Codes that are offered for businesses alone. Each code here and in the next two lists needs an
 * entry in `drawings`, because the lookups assert that one exists.
 */
const FOR_BUSINESSES = ['200', '201', '202', '203', '204', '205', '206', '207', '208'];
/**
 * The counterpart for products. A code from this list on a business's amenity gets no icon, and
 * the same holds the other way round.
 */
const FOR_PRODUCTS = ['100', '103', '104', '105'];
/**
 * Gives the strings '0' to '35', one for each of the first 36 drawings. An icon added as 36 would
 * stay out of reach until the length is raised to 37.
 */
const FOR_BOTH = Array.from({ length: 36 }, (_, code) => String(code));

/**
 * Fills the shape of a selected icon; the outline keeps its colour.
 */
const SELECTED = '#FAD200';
/**
 * For the icons in the picker. Both sizes are worked out once, when the module loads.
 */
const SIZE = normalize(29);
/**
 * For icons in lists, and the default for the built-in amenities.
 */
const SMALL = normalize(20);

/**
 * Without a fill the icon is an outline. Each call makes a new element, so callers ask for just
 * the ones they show.
 */
const draw = (Icon: LucideIcon, size: number, fill = 'none') => <Icon size={size} color="#0A0A0A" fill={fill} />;

/**
 * One choice in the picker, with its three looks made in advance so that selecting it merely swaps
 * elements.
 */
interface AmenityDrawing {
  /** The code. */
  type: string;
  icon: ReactElement;
  iconSelected: ReactElement;
  smallIcon: ReactElement;
}

/**
 * The code must be a key of `drawings`, or there would be no component to render. The numeric keys
 * there are strings at run time, so '5' finds the entry written as 5, Refrigerator.
 */
function toRow(type: string): AmenityDrawing {
  const Icon = drawings[type]!;
  return { type, icon: draw(Icon, SIZE), iconSelected: draw(Icon, SIZE, SELECTED), smallIcon: draw(Icon, SMALL) };
}

/** The drawings for amenities of a business, or of a product. */
export const getUtilitiesSuggestion = (isBusiness: boolean): AmenityDrawing[] =>
  [...(isBusiness ? FOR_BUSINESSES : FOR_PRODUCTS), ...FOR_BOTH].map(toRow);

/**
 * The text key, the code and the icon. Code below reads these by position, so their order matters.
 */
type BuiltIn = readonly [TextKey, type: ProductUtilities | BusinessUtilities, icon: LucideIcon];

/** Some stand here twice, for products and for businesses. The first one counts. */
const builtIn: readonly BuiltIn[] = [
  ['title_product_utilities_6', ProductUtilities.FREE_FOR_1Y_CHILD, Baby],
  ['title_product_utilities_7', ProductUtilities.FREE_FOR_CANCEL, CalendarX2],
  ['title_product_utilities_1', ProductUtilities.FREE_WATER, GlassWater],
  ['title_product_utilities_2', ProductUtilities.FREE_DELIVERY, Truck],
  ['title_product_utilities_3', ProductUtilities.CHILD_GARDEN, Blocks],
  ['title_product_utilities_100', ProductUtilities.FREE_WATER_SILK, Droplets],
  ['title_product_utilities_101', ProductUtilities.FREE_DRINK, CupSoda],
  ['title_product_utilities_103', ProductUtilities.FREE_SNACK, Cookie],
  ['title_business_utilities_200', BusinessUtilities.CAR_PARK, Car],
  ['title_product_utilities_5', BusinessUtilities.PRIVATE_ROOM, DoorClosed],
  ['title_product_utilities_6', BusinessUtilities.FREE_U1M_CHILD, Baby],
  ['title_product_utilities_1', BusinessUtilities.FREE_WATER, GlassWater],
  ['title_business_utilities_204', BusinessUtilities.PET_AREA, PawPrint],
  ['title_business_utilities_205', BusinessUtilities.BABY_SIT, Armchair],
  ['title_business_utilities_206', BusinessUtilities.WC_MAN_WOMAN, Toilet],
  ['title_product_utilities_3', BusinessUtilities.BABY_GARDEN, Blocks],
  ['title_product_utilities_2', BusinessUtilities.FREE_PICK_UP, Truck],
];

/** The amenities that the app itself offers, in the language of the moment. */
export const getUtilitiesDefault = (width = SMALL) =>
  builtIn.map(([key, type, Icon]) => ({ type, name: i18n.t(key), icon: draw(Icon, width), is_default: true }));

/**
 * The fields that the lookup reads. All are optional, so an amenity may come without a code, a
 * name or the flag.
 */
type Amenity = Pick<Partial<UtilityModel>, 'type' | 'name' | 'is_default'>;

/** Only the drawings that are needed are made: this runs for every product of a list. */
function lookOf({ type, is_default }: Amenity, isBusiness: boolean) {
  // Built-in amenities are looked up by code alone, whichever kind of owner they belong to;
  // isBusiness has no part in it. An unknown code returns undefined, which adds nothing when
  // spread, so the amenity keeps its stored name and gets no icon.
  if (is_default) {
    const row = builtIn.find(([, code]) => code === type);
    // The name is translated at the time of the call, so a list made after a change of language
    // has the new names.
    return row && { icon: draw(row[2], SMALL), name: i18n.t(row[0]) };
  }
  // A code counts if it's offered for this kind of owner. '100' gives Droplets for a product but
  // no icon for a business, while '5' gives Refrigerator for both. A missing code becomes '',
  // which is in none of the lists.
  const isOffered = [...(isBusiness ? FOR_BUSINESSES : FOR_PRODUCTS), ...FOR_BOTH].includes(type ?? '');
  // The check above is what makes the two assertions hold. No name is returned here, so the one
  // the owner gave stays.
  return { icon: isOffered ? draw(drawings[type!]!, SMALL) : undefined };
}

/** Adds each amenity's drawing, and the app's own name for what it has built in. */
export function getUtilityList<T extends Amenity>(amenities: readonly T[] | null | undefined, isBusiness: boolean) {
  // The order of the spreads decides who wins: the look comes last, so a built-in's translated
  // name replaces the stored one. The amenity itself is copied and not changed.
  const withLook = (amenity: T) => ({ ...amenity, name: amenity.name, ...lookOf(amenity, isBusiness) });
  // Null and undefined both give an empty list, so callers can map the result without a check.
  return (amenities ?? []).map(withLook);
}

/*
 * Keeps the markers of a map page in three layers, for businesses, pictures and chat groups, each
 * with the request that brought it. A fetch compares the new requests with the stored ones, loads
 * the layers that differ, and puts all three in place together or none. Questions are numbered, so
 * an answer older than the one on the map is dropped. Changes to posts are applied at once and
 * also remembered, to be repeated on answers that were asked for before them.
 */
import type { GroupRecord } from '@/core/network/answers/groups';
import type { MapImage, MapPost } from '@/core/network/answers/map';
import type { NearbyBusiness } from '@/core/network/answers/nearby';
import { ResponseCode } from '@/core/network/envelope';
import { RequestFailure } from '@/core/network/failure';
import type { BusinessesNearRequest, MapImagesNearRequest } from '@/core/network/services/map';
import { chatApi, mapApi } from '@/core/network/services/registry';
import { getUid, isLoggedApp } from '@/core/storage/signInKeys';
import { getThumbnailSmallUrl, getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { latest } from '@/core/utils/generation';
import { getDif } from '@/core/utils/objects';
import type {
  MapDisplayType,
  MapMarkerFeature,
  MapMarkerType,
  MarkerRecords,
} from '@/features/mapView/constants/markers';
import { getValidPosition } from '@/features/mapView/functions/region';
import { MapPostPrivacyType } from '../constants/audiences';
import { getStoryFilter } from '../functions/audiences';
import type { MapArea, MapRequests } from '../functions/mapQuery';
import { convertDataToMarker, getMarkerBusinessUrl } from '../functions/markers';
import { askForImages, storeImages } from './imageLikes';

/** No marker for a record without a position. */
function markerAt<Kind extends MapMarkerType>(
  [latitude, longitude]: readonly unknown[],
  data: MarkerRecords[Kind],
  kind: Kind,
  id: string,
  url?: string,
): MapMarkerFeature<Kind>[] {
  // One marker or none, as an array, so that `flatMap` leaves out records without a usable
  // position.
  const at = getValidPosition(latitude, longitude);
  return at ? [convertDataToMarker(at.latitude, at.longitude, data, kind, id, url)] : [];
}

const businessMarker = (business: NearbyBusiness) =>
  markerAt(
    [business.address?.latitude, business.address?.longitude],
    business,
    'BUSINESS',
    business.id,
    getMarkerBusinessUrl(business),
  );

/**
 * The image's own position goes first, and its file's fills in for what is missing. The marker id
 * joins post and image id.
 */
const imageMarker = (image: MapImage, url: string | undefined) =>
  markerAt(
    [image.latitude ?? image.file_data?.latitude, image.longitude ?? image.file_data?.longitude],
    image,
    'ALBUM',
    `${image.post_id}-${image.id}`,
    url,
  );

/**
 * Coordinates come with the longitude first. `[127, 37, 20]` is cut to `[127, 37]` and then turned
 * to `[37, 127]`; turning before cutting would put the 20 in the latitude's place.
 */
const groupMarker = (group: GroupRecord) =>
  markerAt(
    group.info?.origin_location?.coordinates?.slice(0, 2).toReversed() ?? [],
    group,
    'COMMUNITY',
    group.id,
    getThumbnailUrl(group.avatar),
  );

/** The markers of one kind, with the request that brought them. */
interface Layer<Request, Kind extends MapMarkerType> {
  /**
   * Absent if nothing was asked or the layer is to be loaded again. Such a layer never counts as
   * the same in `isSame`.
   */
  request?: Request;
  markers: readonly MapMarkerFeature<Kind>[];
}

interface Layers {
  businesses: Layer<BusinessesNearRequest, 'BUSINESS'>;
  images: Layer<MapImagesNearRequest, 'ALBUM'>;
  groups: Layer<MapArea, 'COMMUNITY'>;
}

/**
 * Shared by all instances, so a layer must be replaced and never changed in place.
 */
const NOTHING: Layers = { businesses: { markers: [] }, images: { markers: [] }, groups: { markers: [] } };

/**
 * Must return a new layer and leave the given one alone, because it can run more than once: on the
 * current images and again on a late answer.
 */
type ImageChange = (images: Layers['images']) => Layers['images'];

const isSame = (one: object | undefined, other: object) =>
  !!one && getDif(one, other) === undefined && getDif(other, one) === undefined;

/** A server may keep some kind for people with an account. A guest still sees the others. */
function nothingForGuests(error: unknown): [] {
  // The empty list counts as an answer, so the same request is not sent again for this guest. Any
  // other error goes on to the caller.
  if (!isLoggedApp() && error instanceof RequestFailure && error.code === ResponseCode.UNAUTHORIZED) return [];
  throw error;
}

/**
 * Three outcomes: no request empties the layer, an equal one returns the very same layer without a
 * call, and a different one loads.
 */
async function renew<Request extends object, Kind extends MapMarkerType>(
  layer: Layer<Request, Kind>,
  request: Request | undefined,
  load: (request: Request) => Promise<MapMarkerFeature<Kind>[]>,
): Promise<Layer<Request, Kind>> {
  if (!request) return { markers: [] };
  if (isSame(layer.request, request)) return layer;
  return { request, markers: await load(request).catch(nothingForGuests) };
}

/**
 * Whether one's own post belongs on the map as it is filtered now. No filter, `ALL` or `MINE` say
 * yes; `[105]`, friends only, says no.
 */
const isInSight = ({ request }: Layers['images']) => {
  const audiences = request?.privacy_settings_filters;
  const { ALL, MINE } = MapPostPrivacyType;
  return !!request && (!audiences?.length || audiences.includes(ALL) || audiences.includes(MINE));
};

/** The points of one map page. Only the kinds whose request has changed are asked for again. */
export class MapMarkers {
  private layers = NOTHING;
  /** Whom the server has answered. Somebody else may see other posts. */
  private reader = getUid();
  /**
   * The number of the latest question, while `applied` is the number of the one whose answer is on
   * the map.
   */
  private asked = 0;
  private applied = 0;
  /** Posts that have changed while answers are awaited, which may still show them as they were. */
  private changes: { askedBefore: number; change: ImageChange }[] = [];

  constructor(private readonly display: MapDisplayType) {}

  getAll = (): MapMarkerFeature[] => [
    ...this.layers.businesses.markers,
    ...this.layers.images.markers,
    ...this.layers.groups.markers,
  ];

  getBusinesses = () => this.layers.businesses.markers;

  /** Nothing if a later question has been asked or answered first. Then, and after a failure, the markers stay. */
  async fetch({ businessRequest, postRequest, groupRequest }: MapRequests): Promise<MapMarkerFeature[] | undefined> {
    // Has to be taken before the first `await`, so that it remembers who was signed in when the
    // question was asked.
    const isSignedInAsBefore = latest();
    const question = ++this.asked;
    const reader = getUid();
    // For another user the comparison starts from empty layers, so that each wanted kind is loaded
    // anew. The markers on the map stay until that succeeds.
    const { businesses, images, groups } = reader === this.reader ? this.layers : NOTHING;
    try {
      const [newBusinesses, newImages, newGroups] = await Promise.all([
        renew(businesses, businessRequest, async request =>
          (await mapApi.nearByBusiness(request)).flatMap(businessMarker),
        ),
        renew(images, postRequest, this.loadImages),
        renew(groups, groupRequest, async request =>
          (await chatApi.fetchGroupsOnMap(request)).groups.flatMap(groupMarker),
        ),
      ]);
      // With questions 1 and 2 open and 2 answered first, `applied` is 2, and the answer to 1 ends
      // here.
      if (!isSignedInAsBefore() || question < this.applied) return undefined;
      // A change made when two questions had been asked has `askedBefore` 2. Questions 1 and 2
      // need it repeated, while question 3 was asked later and does not. A reused layer needs this
      // too, as it was picked up before the change.
      const missed = this.changes.filter(({ askedBefore }) => question <= askedBefore);
      this.layers = {
        businesses: newBusinesses,
        images: missed.reduce((layer, { change }) => change(layer), newImages),
        groups: newGroups,
      };
      // Set only together with the new layers, so that a failed fetch does not pass the old
      // markers off as the new user's.
      this.reader = reader;
      this.applied = question;
      // While a later question is open its answer may still need these changes, so they are kept
      // until the latest one is in.
      if (question === this.asked) this.changes = [];
      return this.getAll();
    } catch (error) {
      // Only the latest question reports its failure. An outdated one ends quietly, as its answer
      // is no longer waited for.
      if (!isSignedInAsBefore() || question !== this.asked) return undefined;
      throw error;
    }
  }

  /**
   * An arrow function, because it is handed to `renew` on its own and still needs `this`.
   */
  private loadImages = async (request: MapImagesNearRequest) => {
    const askedAt = askForImages();
    // An empty choice falls back on the filter of this display. The layer keeps the request as it
    // was given, so later comparisons do not see the fallback.
    const chosen = request.privacy_settings_filters;
    const { images } = await mapApi.fetchMapImagesByRadius({
      ...request,
      privacy_settings_filters: chosen?.length ? chosen : getStoryFilter(this.display),
    });
    storeImages(images, askedAt);
    return images.flatMap(image => imageMarker(image, getThumbnailUrl(image.file_data?.url)));
  };

  /**
   * Does both halves of a change: remembers it for open questions and applies it to what is on the
   * map.
   */
  private changeImages(change: ImageChange) {
    this.changes.push({ askedBefore: this.asked, change });
    this.layers = { ...this.layers, images: change(this.layers.images) };
  }

  /** Has the next fetch ask for the posts even if the request is the same. Until then their pictures stay. */
  renewPosts() {
    // Leaving out `request` is what forces the reload. Repeated on an answer still on its way, it
    // strips that one's request as well.
    this.changeImages(({ markers }) => ({ markers }));
  }

  removePost(postId: string) {
    this.changeImages(layer => ({
      ...layer,
      markers: layer.markers.filter(({ properties }) => properties.data.post_id !== postId),
    }));
  }

  /** Shows the pictures that a new or changed post has now. One without the field `files` has kept its own. */
  showPost({ id, files }: MapPost) {
    if (!files) return;
    // The post's id fills in for a file without `post_id`, since pictures are later found and
    // removed by that field.
    const own = files.flatMap(file =>
      imageMarker({ ...file, post_id: file.post_id ?? id }, getThumbnailSmallUrl(file.file_data?.url)),
    );
    // The old pictures of the post go first, so showing it twice leaves no duplicates. The filter
    // is checked in here, against the layer at hand, because a late answer may belong to another
    // request.
    this.changeImages(layer => {
      if (!isInSight(layer)) return layer;
      const others = layer.markers.filter(({ properties }) => properties.data.post_id !== id);
      return { ...layer, markers: [...others, ...own] };
    });
  }
}

export interface DynamicLinkAnswer {
  dynamic_link?: string;
}

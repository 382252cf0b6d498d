/*
 * Pairs backstage pages, news and the ends of the frame rate and memory sliders with lucide icons,
 * used unchanged. Both chevron names share one icon.
 */
import {
  Box,
  Boxes,
  ChevronRight,
  Info,
  ListChecks,
  Newspaper,
  Rabbit,
  RefreshCw,
  Settings,
  Turtle,
  Users,
} from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  backstage_about: Info,
  backstage_community: Users,
  backstage_news: Newspaper,
  backstage_settings: Settings,
  backstage_tasks: ListChecks,
  chevronright: ChevronRight,
  chevronright_dark: ChevronRight,
  frame_rate_max: Rabbit,
  frame_rate_min: Turtle,
  memory_usage_max: Boxes,
  memory_usage_min: Box,
  news_refresh: RefreshCw,
};

import { startPage } from './startPage';

startPage();

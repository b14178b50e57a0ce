import '@/Core/UI/styles/index.css';
import { startApplication } from '@/Apps/TKZ0026M01/start/startApplication';

void startApplication();

import extras from './drawings/extras.svg?raw';
import notifications from './drawings/notifications.svg?raw';
import pickup from './drawings/pickup.svg?raw';
import swipe from './drawings/swipe.svg?raw';

export interface SplashSlide {
  drawing: string;
  /** Keys of its texts. */
  title: string;
  content: string;
  /** What analytics learns when the slide is seen. */
  eventaction?: string;
  eventlabel?: string;
  /** Names the slot for what can be done on the slide. */
  code?: 'notification';
}

/** Comes first for whom the shop may write to. */
export const notificationSlide: SplashSlide = {
  drawing: notifications,
  title: 'SplashScreen.Slide4.Title',
  content: 'SplashScreen.Slide4.Content',
  code: 'notification',
};

export const slides: SplashSlide[] = [
  {
    drawing: pickup,
    title: 'SplashScreen.Slide1.Title',
    content: 'SplashScreen.Slide1.Content',
    eventaction: 'Otwórz QX Box kodem QR',
    eventlabel: 'welcomescreen | qxbox',
  },
  {
    drawing: swipe,
    title: 'SplashScreen.Slide2.Title',
    content: 'SplashScreen.Slide2.Content',
    eventaction: 'Przesuń listę produktów w bok',
    eventlabel: 'welcomescreen | tutorial',
  },
  {
    drawing: extras,
    title: 'SplashScreen.Slide3.Title',
    content: 'SplashScreen.Slide3.Content',
    eventaction: 'Wszystko pod ręką',
    eventlabel: 'welcomescreen | acc',
  },
];

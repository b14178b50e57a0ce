// Loaded with the first slider.
export { default as Swiper } from 'swiper';
export { A11y, FreeMode, Keyboard, Pagination, Scrollbar } from 'swiper/modules';

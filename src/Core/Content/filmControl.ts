/** The film in content that plays. */
let playing: HTMLVideoElement | null = null;
const seen = new WeakSet<Element>();
let observer: IntersectionObserver | undefined;

/** From now on one film in content plays at a time, and none that isn't seen. */
export function controlFilms(films: Iterable<HTMLVideoElement>): void {
  observer ??= new IntersectionObserver(handleEntries);
  for (const film of films) {
    film.addEventListener('play', () => handlePlay(film));
    film.addEventListener('pause', () => handlePause(film));
    observer.observe(film);
  }
}

function handleEntries(entries: IntersectionObserverEntry[]): void {
  for (const { target, isIntersecting } of entries) {
    const film = target as HTMLVideoElement;
    if (isIntersecting) {
      seen.add(film);
      if ('autoplay' in film.dataset && !playing) start(film);
    } else {
      seen.delete(film);
      film.pause();
      if (!film.isConnected) observer?.unobserve(film);
    }
  }
}

/** A phone that saves power refuses; then it stays a picture. */
function start(film: HTMLVideoElement): void {
  playing = film;
  film.play().catch(() => handlePause(film));
}

function handlePlay(film: HTMLVideoElement): void {
  if (!seen.has(film)) return film.pause();
  if (playing !== film) playing?.pause();
  playing = film;
}

function handlePause(film: HTMLVideoElement): void {
  if (playing === film) playing = null;
  // Whoever stopped it before their eyes doesn't want it to start again.
  if (seen.has(film)) delete film.dataset.autoplay;
}

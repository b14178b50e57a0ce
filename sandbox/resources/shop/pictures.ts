/*
 * Draws pictures and map tiles on request and reads the films from disk. Drawings leave through
 * one helper that sets their type and lets them be cached for a minute. What is drawn depends on
 * the address, and for pictures on the world as well.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { drawPicture, drawTile } from '../../draw';
import { fail, found } from '../../http';
import type { Call, Routes } from '../../http';
import { picturePath } from '../../views/description';

const FILMS = join(import.meta.dirname, '../../draw/films');

/** Pictures at each address that the app builds for them, films and their stills, and the map's tiles. */
export function pictures({ get }: Routes): void {
  // The pattern admits two names, so no other text from the address becomes part of a file path.
  get('/media/films/:name{kawa|pranie}', ({ params }) => {
    const film = readFileSync(join(FILMS, `${params.name}.webm`));
    return new Response(film, { headers: { 'content-type': 'video/webm', 'cache-control': 'max-age=60' } });
  });

  // Only the path is passed on; a query in the address has no effect on the drawing.
  const answer = ({ world, request }: Call) =>
    svg(drawPicture(world, new URL(request.url).pathname) ?? fail(404, 'There is no such picture'));
  for (const path of ['/media/*', '/offer/media/*', 'images/*']) get(path, answer);

  get('/vi/:id/0.jpg', ({ world, params }) =>
    svg(drawPicture(world, picturePath(found(world.products, params.id), 1))!),
  );

  get('/tiles/:zoom{\\d+}/:x{\\d+}/:y{\\d+.*}', ({ params }) => {
    // The last part may carry an ending, which parseInt ignores: "22.png" gives 22.
    const [zoom, x, y] = [params.zoom, params.x, params.y].map((part) => Number.parseInt(part!, 10));
    return svg(drawTile(zoom!, x!, y!));
  });
}

export function svg(picture: string): Response {
  return new Response(picture, { headers: { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=60' } });
}

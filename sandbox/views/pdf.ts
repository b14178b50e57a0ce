/**
 * Writes a small PDF by hand as one string: the text becomes drawing commands, these go into a
 * fixed set of objects, and a table of their positions closes the file. The objects refer to each
 * other by number, which is their place in the array plus one, so their order matters.
 */
const LINES_FROM = 780;
const LINE_HEIGHT = 18;

/** A file that the app saves: one page with the title and some lines, without accents, since its font has none. */
export function pdfFile(name: string, title: string, lines: string[]): Response {
  const shown = [title, '', ...lines].map((line, index) => {
    // Heights count from the bottom of the page, so later lines get smaller values: the third
    // entry sits at 744. There is one page, and the entry with index 43, at 6, is the last above
    // its edge.
    const y = LINES_FROM - index * LINE_HEIGHT;
    return `BT /F1 ${index === 0 ? 16 : 11} Tf 56 ${y} Td (${plain(line)}) Tj ET`;
  });
  // Length and positions are counted in characters, which equal bytes because plain leaves nothing
  // but ASCII.
  const content = shown.join('\n');
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    // Taken before the object is appended, so it marks the object's first byte: 9 for the first,
    // right after the header. Readers find objects by these ten-digit positions.
    const place = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const table = file.length;
  file += `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`;
  file += `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${table}\n%%EOF\n`;
  const disposition = `attachment; filename="${encodeURIComponent(name)}"`;
  return new Response(file, { headers: { 'content-type': 'application/pdf', 'content-disposition': disposition } });
}

function plain(text: string): string {
  // The letter ł has no decomposition, so it is replaced by hand, whereas "ó" splits into "o" and
  // an accent that the next line drops.
  const letters = text.normalize('NFKD').replace(/ł/g, 'l').replace(/Ł/g, 'L');
  // Brackets delimit a PDF string and the backslash escapes in it, so all three get a backslash in
  // front.
  return letters.replace(/[^\x20-\x7e]/g, '').replace(/[\\()]/g, '\\$&');
}

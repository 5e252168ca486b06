/*
 * Builds cones, quads and boxes from computed positions, texture coordinates and triangle indices.
 * The public methods work out the corners and Build puts them into a new mesh. Quads and boxes
 * then get their normals from the triangles in WithNormals, while the cone calculates smooth
 * normals from its shape and adds tangents. A triangle faces the side to which Cross(b - a, c - a)
 * points, so the order of the indices decides which side is the front.
 */
namespace Gloamcraft.Framework;

/// <summary>Creates meshes. Each one belongs to the caller.</summary>
public static class ProceduralGeometry
{
    /// <summary>
    /// Creates the side surface of a cone or truncated cone, which hangs down from the origin and is divided into columns and
    /// bands. The last column repeats the first one, so that a texture can wrap around.
    /// </summary>
    public static Mesh GenerateCone(
        bool reverseNormals, int subdivisions, int subdivisionsHeight, float radiusTop, float radiusBottom, float length)
    {
        // Bands lie between rings, so there is one ring more than bands. With 8 columns and 2
        // bands this makes 9 * 3 = 27 vertices.
        var rings = subdivisionsHeight + 1;
        var positions = new Vector3[(subdivisions + 1) * rings];
        var normals = new Vector3[positions.Length];
        var texCoords = new Vector2[positions.Length];
        var lengthFrac = length / subdivisionsHeight;
        for (var column = 0; column <= subdivisions; column++)
        {
            var (sine, cosine) = MathF.SinCos(MathUtil.TwoPi / subdivisions * column);
            // The unit direction down the side at this angle, from the top edge to the bottom
            // edge. It is the same for the whole column because the side is straight.
            var slope = (CalculateVertex(lengthFrac, cosine, sine, subdivisionsHeight, radiusBottom)
                - CalculateVertex(lengthFrac, cosine, sine, 0, radiusTop)).Normalized;
            for (var ring = 0; ring < rings; ring++)
            {
                // Runs from 0 at the top ring to 1 at the bottom ring. With 2 bands and radii of 1
                // and 3, the middle ring has a radius of 2.
                var down = 1f / subdivisionsHeight * ring;
                // Vertices are stored column by column, from top to bottom. SideTriangles relies
                // on this layout.
                var index = column * rings + ring;
                var point = CalculateVertex(lengthFrac, cosine, sine, ring, Scalar.Lerp(radiusTop, radiusBottom, down));
                var around = Vector3.Cross(slope, new Vector3(point.x, 0f, point.z).Normalized).Normalized;
                positions[index] = point;
                // The order of the factors sets the sign. On a cylinder at angle 0, slope is (0,
                // -1, 0) and around is (0, 0, 1), so the normal is (1, 0, 0), pointing outwards;
                // reversed, it points inwards.
                normals[index] = (reverseNormals ? Vector3.Cross(slope, around) : Vector3.Cross(around, slope)).Normalized;
                texCoords[index] = new Vector2(1f / subdivisions * column, 1f - down);
            }
        }

        var mesh = Build(positions, texCoords, SideTriangles(reverseNormals, subdivisions, subdivisionsHeight));
        // Must come before the tangents, which are calculated from the normals stored in the mesh.
        mesh.SetNormals(normals);
        mesh.RecalculateBounds();
        CalculateMeshTangents(mesh);
        return mesh;
    }

    /// <summary>Creates a unit square in the x-y plane around the origin.</summary>
    public static Mesh GenerateQuad() => WithNormals(Build(
        [new(-0.5f, 0.5f), new(0.5f, 0.5f), new(-0.5f, -0.5f), new(0.5f, -0.5f)],
        [new(0f, 0f), new(1f, 0f), new(0f, 1f), new(1f, 1f)],
        [0, 1, 2, 1, 3, 2]));

    public static Mesh GenerateCube(float size) => GenerateBox(size, size, size);

    public static Mesh GenerateBox(Vector3 size) => GenerateBox(size.x, size.y, size.z);

    /// <summary>Creates a box around the origin. Each face has its own vertices.</summary>
    public static Mesh GenerateBox(float x, float y, float z)
    {
        // The faces are bottom, left, front, back, right and top. Corners 0 to 3 are the lower ones.
        ReadOnlySpan<byte> corners = [0, 1, 2, 3, 7, 4, 0, 3, 4, 5, 1, 0, 6, 7, 3, 2, 5, 6, 2, 1, 7, 6, 5, 4];
        // Six faces with four corners each. Sharing the eight corners would make WithNormals
        // average the normals across the edges and round off the shading.
        var positions = new Vector3[24];
        var texCoords = new Vector2[24];
        var triangles = new List<int>(36);
        for (var i = 0; i < corners.Length; i++)
        {
            var corner = corners[i];
            // The corner number encodes the signs: 1 and 2 of each group of four lie at positive
            // x, 0 and 1 at positive z, and 4 to 7 at the top. Corner 6, for example, has positive
            // x, positive y and negative z.
            positions[i] = new Vector3(
                corner % 4 is 1 or 2 ? x * 0.5f : x * -0.5f, corner >= 4 ? y * 0.5f : y * -0.5f,
                corner % 4 < 2 ? z * 0.5f : z * -0.5f);
            texCoords[i] = new Vector2(i % 4 is 0 or 3 ? 1f : 0f, i % 4 < 2 ? 1f : 0f);
        }

        // Splits the face into two triangles along the line between its second and fourth vertex.
        // Both have the same winding, so that the face points outwards.
        for (var face = 0; face < 24; face += 4)
            triangles.AddRange([face + 3, face + 1, face, face + 3, face + 2, face + 1]);
        return WithNormals(Build(positions, texCoords, [.. triangles]));
    }

    /// <summary>Returns a point of a ring. The angle is given by its cosine and sine.</summary>
    public static Vector3 CalculateVertex(float lengthFrac, float xAngle, float yAngle, int j, float radius) =>
        new(xAngle * radius, -(j * lengthFrac), yAngle * radius);

    /// <summary>
    /// Calculates tangents from the triangles, texture coordinates and normals. Triangles without an area in the texture are
    /// ignored.
    /// </summary>
    public static void CalculateMeshTangents(Mesh mesh)
    {
        // The mesh must already have normals and texture coordinates, one per position, because
        // they are read by the same index.
        var positions = mesh.Positions;
        var texCoords = mesh.TexCoords();
        var normals = mesh.Normals;
        var triangles = mesh.Triangles;
        var along = new Vector3[positions.Length];
        var across = new Vector3[positions.Length];
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var a = triangles[i];
            var b = triangles[i + 1];
            var c = triangles[i + 2];
            var side1 = positions[b] - positions[a];
            var side2 = positions[c] - positions[a];
            var uv1 = texCoords[b] - texCoords[a];
            var uv2 = texCoords[c] - texCoords[a];
            // Twice the signed area of the triangle in the texture, negative when the texture is
            // mirrored. It is the divisor below, so 0 has to be skipped.
            var area = uv1.x * uv2.y - uv2.x * uv1.y;
            if (area == 0f)
                continue;
            // Solves for the directions in which u and v grow on the surface. With uv1 = (1, 0)
            // and uv2 = (0, 1), the area is 1, and first and second are simply side1 and side2.
            var first = (side1 * uv2.y - side2 * uv1.y) / area;
            var second = (side2 * uv1.x - side1 * uv2.x) / area;
            foreach (var corner in (ReadOnlySpan<int>)[a, b, c])
            {
                // Vertices shared by several triangles collect a sum. Its length doesn't matter,
                // since the tangent is normalized later.
                along[corner] += first;
                across[corner] += second;
            }
        }

        var tangents = new Vector4[positions.Length];
        for (var i = 0; i < tangents.Length; i++)
        {
            var normal = normals[i];
            var tangent = along[i];
            // Makes the tangent perpendicular to the normal, which interpolated sums usually
            // aren't. Only the local copies change; the normals of the mesh stay as they are.
            Vector3.OrthoNormalize(ref normal, ref tangent);
            // Records in the fourth component whether the v direction runs along the cross product
            // of normal and tangent (1) or against it (-1), as on mirrored textures.
            var handedness = Vector3.Dot(Vector3.Cross(normal, tangent), across[i]) < 0f ? -1f : 1f;
            tangents[i] = new Vector4(tangent.x, tangent.y, tangent.z, handedness);
        }

        mesh.SetTangents(tangents);
    }

    private static int[] SideTriangles(bool reversed, int subdivisions, int subdivisionsHeight)
    {
        var triangles = new List<int>(subdivisions * subdivisionsHeight * 6);
        for (var column = 0; column < subdivisions; column++)
        {
            for (var band = 0; band < subdivisionsHeight; band++)
            {
                // Here is the upper vertex of the band in this column, and next the one beside it
                // in the following column. With 2 bands a column has 3 vertices, so column 1, band
                // 0 gives 3 and 6.
                var here = column * (subdivisionsHeight + 1) + band;
                var next = here + subdivisionsHeight + 1;
                // Reversing swaps the winding, so that the visible side matches the inverted
                // normals.
                triangles.AddRange(reversed
                    ? [here, here + 1, next, here + 1, next + 1, next]
                    : [here + 1, here, next, here + 1, next, next + 1]);
            }
        }

        return [.. triangles];
    }

    private static Mesh Build(ReadOnlySpan<Vector3> positions, ReadOnlySpan<Vector2> texCoords, ReadOnlySpan<int> triangles)
    {
        var mesh = new Mesh();
        mesh.SetPositions(positions);
        mesh.SetTexCoords(0, texCoords);
        mesh.SetTriangles(triangles);
        return mesh;
    }

    private static Mesh WithNormals(Mesh mesh)
    {
        var positions = mesh.Positions;
        var triangles = mesh.Triangles;
        var normals = new Vector3[positions.Length];
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var a = triangles[i];
            var b = triangles[i + 1];
            var c = triangles[i + 2];
            // Left unnormalized on purpose: its length is twice the area, so larger triangles
            // count for more at shared vertices. The first triangle of the quad gives (0, 0, -1),
            // so the quad faces negative z.
            var normal = Vector3.Cross(positions[b] - positions[a], positions[c] - positions[a]);
            normals[a] += normal;
            normals[b] += normal;
            normals[c] += normal;
        }

        for (var i = 0; i < normals.Length; i++)
            normals[i] = normals[i].Normalized;
        mesh.SetNormals(normals);
        mesh.RecalculateBounds();
        return mesh;
    }
}

/*
 * Divides the equation by its leading coefficient on construction and stores the discriminant.
 * Each root method then goes through Root, which reports failure when HasSolution is false.
 */
namespace Gloamcraft.Battle.BehaviourMaths;

/// <summary>Solves a·x² + b·x + c = 0. When a is 0 it reports no solution.</summary>
public class QuadraticEquation
{
    private const float DISCRIMINANT_FACTOR = 4;

    private readonly float a;
    private readonly float b;
    private readonly float c;
    private float discriminant;

    public QuadraticEquation(float a, float b, float c)
    {
        this.a = 1;
        // If a is 0, these divisions give infinity or NaN. The discriminant is then not finite
        // either, which HasSolution rejects.
        this.b = a == 1 ? b : b / a;
        this.c = a == 1 ? c : c / a;
        CalculateDiscriminant();
    }

    public bool HasSolution => discriminant >= 0 && float.IsFinite(discriminant);

    public void CalculateDiscriminant() => discriminant = b * b - DISCRIMINANT_FACTOR * a * c;

    public Result<float> CalculateLargerRoot() => Root(1);

    public Result<float> CalculateSmallerRoot() => Root(-1);

    /// <summary>
    /// For x² - x - 6 the roots are -2 and 3, so the smaller one is passed over and 3 is returned.
    /// </summary>
    public Result<float> GetNonNegativeMinimum() =>
        CalculateSmallerRoot() is { Successful: true, Value: >= 0 } smaller ? smaller
        : CalculateLargerRoot() is { Successful: true, Value: >= 0 } larger ? larger
        : Result<float>.CreateUnsuccessful();

    private Result<float> Root(float sign) => HasSolution
        ? Result<float>.CreateSuccessful((sign * MathF.Sqrt(discriminant) - b) / (2 * a)) : Result<float>.CreateUnsuccessful();
}

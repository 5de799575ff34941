using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>Runs step-wise work for those who are no components, and work that must outlive its screen.</summary>
public interface ICoroutineService
{
    Routine StartCoroutine(IEnumerator routine);
    void StopCoroutine(Routine? coroutine);
    void StopCoroutine(IEnumerator routine);
    void StopAllCoroutines();
}
